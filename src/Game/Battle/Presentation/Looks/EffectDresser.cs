/*
 * Turns what an ability does into names of effects, sounds and pictures. FindEffect takes an
 * effect name from the kind of action or, failing that, from the CreatureStackEffectBuilder
 * components below it, and SoundOf turns such a name into a sound. Dress works apart from them: it
 * walks the same kind of components and hangs an EffectVisualFactory on those for which FindVisual
 * has a picture.
 */
namespace Hexbanner;

/// <summary>Shows what effects do to a stack: when they are put on it, and for as long as they last.</summary>
internal static class EffectDresser
{
    /// <summary>What tells best how an ability works, by the effects that it brings.</summary>
    private static readonly Dictionary<Type, string> byEffect = new()
    {
        [typeof(AttackEffect)] = "buff_attack", [typeof(DefenseEffect)] = "buff_defence",
        [typeof(DefenseFactorEffect)] = "buff_defence", [typeof(DefensePercentEffect)] = "buff_defence",
        [typeof(GolemDefenseEffect)] = "ice_shield", [typeof(SpeedEffect)] = "buff_speed",
        [typeof(InitiativeEffect)] = "buff_speed", [typeof(InspirationEffect)] = "inspire",
        [typeof(BurnEffect)] = "fire_burn", [typeof(BurstEffect)] = "blood", [typeof(CurseEffect)] = "death_curse",
        [typeof(FreezeEffect)] = "ice_freeze", [typeof(StunEffect)] = "magic", [typeof(FearEffect)] = "death_fear",
        [typeof(ControlEffect)] = "mind_control", [typeof(BerserkEffect)] = "rage", [typeof(SilenceEffect)] = "silence",
        [typeof(SilenceNonDispellEffect)] = "silence", [typeof(ObliviateNonDispellEffect)] = "hypnosis",
        [typeof(BackfireEffect)] = "fire_shield", [typeof(EvasionEffect)] = "wind",
    };

    /// <summary>
    /// Needs entries only for effects that should not sound like a buff, since SoundOf fills in the
    /// rest.
    /// </summary>
    private static readonly Dictionary<string, string> sounds = new()
    {
        ["heal"] = "fx_heal", ["fire_burn"] = "fx_burn", ["ice_freeze"] = "fx_freeze", ["ice_shield"] = "fx_shield",
        ["buff_defence"] = "fx_shield", ["death_curse"] = "fx_curse", ["death_fear"] = "fx_fear",
        ["mind_control"] = "fx_control", ["hypnosis"] = "fx_control", ["summon"] = "fx_summon",
        ["summon_dark"] = "fx_summon", ["silence"] = "fx_debuff", ["magic"] = "fx_debuff", ["debuff"] = "fx_debuff",
        ["teleport"] = "takeoff", ["light_wave"] = "cast_courage", ["wind_swirl"] = "swing_heavy",
    };

    /// <summary>
    /// A missing name is no error: "rage" and "buff_attack" have no entry and so give "fx_buff".
    /// </summary>
    public static string SoundOf(string effect) => sounds.GetValueOrDefault(effect, "fx_buff");

    /// <summary>
    /// The kind of action outranks the effects it carries: an ActionWave with a BurnEffect below it
    /// gives "light_wave", not "fire_burn".
    /// </summary>
    public static string FindEffect(CreatureAction action) => action switch
    {
        ActionHeal or ActionTargetedHeal => "heal",
        ActionTargetedSpawnBase or ActionSpawn => "summon",
        ActionTeleportBase => "teleport",
        ActionWave => "light_wave",
        ActionCharge => "buff_attack",
        _ => FindEffect(action.gameObject),
    };

    /// <summary>By the first effect that one can tell apart.</summary>
    public static string FindEffect(GameObject ability)
    {
        // The lookup is by exact runtime type, so a class derived from a listed one needs its own
        // entry. Builders without an entry are passed over, and among several listed ones the
        // first in component order wins.
        foreach (var effect in ability.GetComponentsInChildren<CreatureStackEffectBuilder>(includeInactive: true))
            if (byEffect.TryGetValue(effect.GetType(), out var name))
                return name;
        return "magic";
    }

    /// <summary>What keeps a stack from acting as it likes is shown on it; the rest the arrows of its plate tell.</summary>
    public static void Dress(GameObject owner)
    {
        // Builders without a visual keep the visualization they had. Only a FreezeEffect gets
        // onTop false.
        foreach (var effect in owner.GetComponentsInChildren<CreatureStackEffectBuilder>(includeInactive: true))
            if (FindVisual(effect) is { } visual)
                effect.visualization = effect.gameObject.AddComponent<EffectVisualFactory>(
                    it => (it.prototype, it.onTop) = (visual, effect is not FreezeEffect));
    }

    /// <summary>
    /// Arms are tried from the top and, unlike the lookup by type, also match derived classes. A
    /// StunEffect whose className contains "Sleep", in that exact case, fails the guard and drops
    /// to the icon arm, so "DeepSleep" gives "effect_DeepSleep" instead of the stars.
    /// </summary>
    private static EffectVisualObject? FindVisual(CreatureStackEffectBuilder effect) => effect switch
    {
        FreezeEffect => Templates.Load<EffectVisualObject>("Effects/Ice"),
        StunEffect when !effect.className.Contains("Sleep", StringComparison.Ordinal) =>
            Templates.Load<EffectVisualObject>("Effects/Stars"),
        StunEffect or SkipTurnEffect or BurnEffect or CurseEffect or FearEffect or ControlEffect or BerserkEffect
            or IncapacityEffect or VeilEffectBase => SimpleEffectVisualObject.OfIcon("effect_" + effect.className),
        _ => null,
    };
}
