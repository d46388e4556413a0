/*
 * Fills in the animations, clips and sounds that abilities and passive features show besides their
 * main animation, such as fear, dispelling or a burst of rage. AddTo visits the components of an
 * object and its children, inactive ones included, and sends them to one of two switches: one for
 * actions, one for the rest. Components without a case are left unchanged.
 */
namespace Hexbanner;

/// <summary>Visuals for everything that happens outside an ability, so that no number appears without a visible cause.</summary>
internal static class ReactionVisuals
{
    private const float Scale = 1.35f;

    public static void AddTo(GameObject owner)
    {
        foreach (var part in owner.GetComponentsInChildren<Component>(includeInactive: true))
        {
            // Captures the current component, so the animation is built on the transform of that
            // ability or feature, not on the owner.
            AnimationBase Show(string effect, string sound) =>
                new AnimationBuilder(part.transform).OneShotEffect(effect, sound: sound, scale: Scale);
            if (part is CreatureAction action)
                AddTo(action, Show);
            else
                AddTo(part, Show);
        }
    }

    private static void AddTo(CreatureAction action, Func<string, string, AnimationBase> show)
    {
        // One case at most applies. The phantom stands above ActionTargetedSpawnBase, so it gets a
        // death sound and no summon clip from here.
        switch (action)
        {
            case ActionMeleeFear it: it.fearAnimation = show("death_fear", "fx_fear"); break;
            case ActionMeleeCustomFear it: it.fearAnimation = show("death_fear", "fx_fear"); break;
            case ActionWaveFear it: it.fearAnimation = show("death_fear", "fx_fear"); break;
            case ActionRangedHealer it: it.dispelAnimation = show("nature_dispel", "fx_dispel"); break;
            case ActionTeleportDragonBlack it: it.applyAnimation = show("fire_hit", "fx_burn"); break;
            case ActionMeleeVampiricAura it: it.healEffectPrototype = Drain(); break;
            case ActionRangedVampiricHeal it: it.healEffectPrototype = Drain(); break;
            // A summon takes the name of a clip, unlike the fields above, which hold built
            // animations or prototypes.
            case ActionTargetedRaise it: it.summonAnimation = "e_unit_resurrect"; break;
            case ActionTargetedSpawnPhantom it: it.phantomDeathSound = "death_plop"; break;
            case ActionTargetedSpawnBase it: it.summonAnimation = "e_unit_born"; break;
        }
    }

    private static void AddTo(Component passive, Func<string, string, AnimationBase> show)
    {
        switch (passive)
        {
            case RootingFeature it: it.animation = show("nature_hit", "cast_nature"); break;
            case MalevolentFeature it: it.animation = show("buff_speed", "fx_buff"); break;
            case GrowingFeature it: it.animation = show("buff_attack", "fx_buff"); break;
            case LazyFeature it: it.speedUpAnimation = show("buff_speed", "fx_buff"); break;
            case SpeedUpFeature it: it.speedUpAnimation = show("buff_speed", "fx_buff"); break;
            case BattleMadnessFeature it: it.animation = show("rage", "cast_rage"); break;
            case BattleResolveFeature it: it.animation = show("rage", "cast_rage"); break;
            case EvasionFeature it: it.animation = show("wind", "swing_light"); break;
            case ResurrectOnDeath it: it.resurrectAnimation = show("summon_dark", "fx_summon"); break;
            case TimidFeature it: it.fearIndicator = Templates.Load<FieldTileIndicator>("Indicators/Fear"); break;
        }
    }

    /// <summary>
    /// The healing fields take a game object as a prototype, not an animation. The effect is placed
    /// on the owner, who gains the health, rather than on the victim.
    /// </summary>
    private static GameObject Drain() => AnimationBuilder.ForEach(
        "drain", builder => builder.Start(builder.OneShotEffect("heal_vampire", EffectPlace.Owner, "drain", Scale)).Build()).gameObject;
}
