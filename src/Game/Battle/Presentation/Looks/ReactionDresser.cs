/*
 * Fills the animation, sound and prototype fields of actions and passive features with what they
 * are to show. The public Dress walks the components below an owner and sends each to one of two
 * private overloads, which choose by class. Both receive the local function Show, which builds a
 * flourish at the component in hand. Components that no arm names are left as they are.
 */
namespace Hexbanner;

/// <summary>Shows what happens beside an ability or without one, so that no number rises and nobody flees for no reason.</summary>
internal static class ReactionDresser
{
    private const float Scale = 1.35f;

    public static void Dress(GameObject owner)
    {
        foreach (var part in owner.GetComponentsInChildren<Component>(includeInactive: true))
        {
            // Captures part, so that the flourish sits on the component's own transform. It runs
            // only when an arm calls it, so a component without an arm builds no Choreography.
            AnimationBase Show(string effect, string sound) => new Choreography(part.transform).Flourish(effect, sound: sound, scale: Scale);
            if (part is CreatureAction action)
                Dress(action, Show);
            else
                Dress(part, Show);
        }
    }

    /// <summary>
    /// The switch serves for its assignments, and its result is discarded. The cast in the last arm
    /// gives arms of different types a common one, object. The first match wins: an
    /// ActionTargetedSpawnPhantom gets its death sound and never reaches the arm of
    /// ActionTargetedSpawnBase, so the order of the arms matters.
    /// </summary>
    private static void Dress(CreatureAction action, Func<string, string, AnimationBase> show) => _ = action switch
    {
        ActionMeleeFear it => it.fearAnimation = show("death_fear", "fx_fear"),
        ActionMeleeCustomFear it => it.fearAnimation = show("death_fear", "fx_fear"),
        ActionWaveFear it => it.fearAnimation = show("death_fear", "fx_fear"),
        ActionRangedHealer it => it.dispelAnimation = show("nature_dispel", "fx_dispel"),
        ActionTeleportDragonBlack it => it.applyAnimation = show("fire_hit", "fx_burn"),
        ActionMeleeVampiricAura it => it.healEffectPrototype = Drain(),
        ActionRangedVampiricHeal it => it.healEffectPrototype = Drain(),
        ActionTargetedRaise it => it.summonAnimation = "e_unit_resurrect",
        ActionTargetedSpawnPhantom it => it.phantomDeathSound = "death_plop",
        ActionTargetedSpawnBase it => it.summonAnimation = "e_unit_born",
        _ => (object?)null,
    };

    private static void Dress(Component passive, Func<string, string, AnimationBase> show) => _ = passive switch
    {
        RootingFeature it => it.animation = show("nature_hit", "cast_nature"),
        GrowingFeature it => it.animation = show("buff_attack", "fx_buff"),
        LazyFeature it => it.speedUpAnimation = show("buff_speed", "fx_buff"),
        SpeedUpFeature it => it.speedUpAnimation = show("buff_speed", "fx_buff"),
        BattleMadnessFeature it => it.animation = show("rage", "cast_rage"),
        BattleResolveFeature it => it.animation = show("buff_defence", "fx_shield"),
        EvasionFeature it => it.animation = show("wind", "swing_light"),
        ResurrectOnDeath it => it.resurrectAnimation = show("summon_dark", "fx_summon"),
        TimidFeature it => it.fearIndicator = Templates.Load<FieldTileIndicator>("Indicators/Fear"),
        _ => (object?)null,
    };

    /// <summary>
    /// Hands over the GameObject because healEffectPrototype takes that and not the animation
    /// itself.
    /// </summary>
    private static GameObject Drain() => Choreography.ForEach(
        "drain", stage => stage.Start(stage.Flourish("heal_vampire", FlourishPlace.Owner, "drain", Scale)).Build()).gameObject;
}
