/*
 * Maps stack effects to pictures and sounds in two ways. FindEffect and SoundOf answer the ability
 * animations, which need something to show at the moment of use. AddTo walks through the effect
 * builders below an object and stores on them what stays visible while the effect lasts, plus a
 * damage animation for burning and backfire. It adds components as it goes, so it is meant to run
 * once per object, after the abilities are in place.
 */
namespace Hexbanner;

/// <summary>The visuals of effects on a stack: when they are applied, and as long as they last.</summary>
internal static class EffectVisuals
{
    /// <summary>The most characteristic effect of an ability, by the type of the stack effects that it applies.</summary>
    private static readonly Dictionary<Type, string> byEffect = new()
    {
        [typeof(AttackEffect)] = "buff_attack",
        [typeof(DefenseEffect)] = "buff_defence",
        [typeof(DefenseFactorEffect)] = "buff_defence",
        [typeof(DefensePercentEffect)] = "buff_defence",
        [typeof(GolemDefenseEffect)] = "ice_shield",
        [typeof(SpeedEffect)] = "buff_speed",
        [typeof(InitiativeEffect)] = "buff_speed",
        [typeof(InspirationEffect)] = "inspire",
        [typeof(BurnEffect)] = "fire_burn",
        [typeof(BurstEffect)] = "blood",
        [typeof(CurseEffect)] = "death_curse",
        [typeof(FreezeEffect)] = "ice_freeze",
        [typeof(StunEffect)] = "magic",
        [typeof(FearEffect)] = "death_fear",
        [typeof(ControlEffect)] = "mind_control",
        [typeof(BerserkEffect)] = "rage",
        [typeof(SilenceEffect)] = "silence",
        [typeof(SilenceNonDispellEffect)] = "silence",
        [typeof(ObliviateNonDispellEffect)] = "hypnosis",
        [typeof(BackfireEffect)] = "fire_shield",
        [typeof(EvasionEffect)] = "wind",
    };

    /// <summary>
    /// Keyed by the name of the visual, not by the type of the stack effect, so names that come
    /// from a look are found here too.
    /// </summary>
    private static readonly Dictionary<string, string> sounds = new()
    {
        ["heal"] = "fx_heal",
        ["fire_burn"] = "fx_burn",
        ["ice_freeze"] = "fx_freeze",
        ["ice_shield"] = "fx_shield",
        ["buff_defence"] = "fx_shield",
        ["death_curse"] = "fx_curse",
        ["death_fear"] = "fx_fear",
        ["mind_control"] = "fx_control",
        ["hypnosis"] = "fx_control",
        ["summon"] = "fx_summon",
        ["summon_dark"] = "fx_summon",
        ["silence"] = "fx_debuff",
        ["magic"] = "fx_debuff",
        ["debuff"] = "fx_debuff",
        ["nature_sleep"] = "fx_sleep",
        ["nature_dispel"] = "fx_dispel",
        ["nature_roots"] = "spell_nature_slow",
        ["rage"] = "cast_rage",
        ["shout"] = "cast_courage",
        ["earth_hit"] = "burrow",
        ["smoke_screen"] = "fx_blind",
        ["teleport"] = "takeoff",
        ["light_wave"] = "cast_courage",
        ["wind_swirl"] = "swing_heavy",
    };

    /// <summary>
    /// Names without an entry sound like a buff: "buff_attack" and "buff_speed" rely on this. A new
    /// harmful visual needs an entry of its own, or it will sound beneficial.
    /// </summary>
    public static string SoundOf(string effect) => sounds.GetValueOrDefault(effect, "fx_buff");

    /// <summary>
    /// The type of the ability comes before the effects it applies: a heal that also raises defence
    /// is still shown as "heal". Other abilities are searched for their effect builders.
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

    /// <summary>The visual for the first effect that has a specific one.</summary>
    public static string FindEffect(GameObject ability)
    {
        // The order of the components decides when several effects have a visual. The lookup needs
        // the exact type, so a class derived from a listed one is passed over until it has its own
        // entry, as both silence effects do.
        foreach (var effect in ability.GetComponentsInChildren<CreatureStackEffectBuilder>(includeInactive: true))
            if (byEffect.TryGetValue(effect.GetType(), out var name))
                return name;
        // The result is never empty, so callers can use it without a check.
        return "magic";
    }

    /// <summary>
    /// Damage over time, protection and lost turns are shown on the stack; the arrows on its plate indicate the rest.
    /// </summary>
    public static void AddTo(GameObject owner)
    {
        foreach (var effect in owner.GetComponentsInChildren<CreatureStackEffectBuilder>(includeInactive: true))
        {
            // The look beside the effect takes precedence over the type: with "poisoned" in its
            // look, a BurnEffect is shown as poison instead of "burning".
            var lasting = (effect.GetComponent<ActionBase>()?.look?.lasting ?? "").IfEmpty(FindLasting(effect));
            // A lasting visual around the body excludes a sign. Signs are drawn with onTop set,
            // body visuals without it, and an effect with neither gets no factory.
            var visual = lasting != "" ? SimpleEffectVisualObject.AroundBody(lasting) : FindSign(effect);
            if (visual != null)
                effect.visualization = AddVisual(effect, visual, onTop: lasting == "", FindSound(effect));
            // Passes on the resolved name, so the damage matches what is seen on the stack:
            // "poisoned" leads to "poison_hit", "burning" to "fire_burn".
            if (effect is BurnEffect burn)
                burn.damageAnimation = BuildDamageAnimation(burn, lasting);
            // The stack shows a shield, but the damage is that of fire, hence the fixed "burning"
            // rather than the lasting name.
            if (effect is BackfireEffect shield)
                shield.backfireAnimation = BuildDamageAnimation(shield, "burning");
        }
        foreach (var charge in owner.GetComponentsInChildren<ActionCharge>(includeInactive: true))
            charge.visualization = AddVisual(charge, SimpleEffectVisualObject.OfIcon("Abilities", charge.className), onTop: true);
    }

    private static EffectVisualFactory AddVisual(Component cause, EffectVisualObject visual, bool onTop, string sound = "") =>
        cause.gameObject.AddComponent<EffectVisualFactory>(it =>
        {
            it.prototype = visual;
            it.onTop = onTop;
            it.sound = sound;
        });

    /// <summary>A stun is applied by an ordinary hit, so it needs a sound of its own.</summary>
    private static string FindSound(CreatureStackEffectBuilder effect) => effect is StunEffect { awakeOnDamage: false } ? "fx_stun" : "";

    /// <summary>
    /// An empty result means that nothing surrounds the body, which makes AddTo try FindSign.
    /// </summary>
    private static string FindLasting(CreatureStackEffectBuilder effect) => effect switch
    {
        FreezeEffect => "frozen",
        BurnEffect => "burning",
        BackfireEffect => "fire_shielded",
        _ => "",
    };

    /// <summary>
    /// The sleeping case must stay above the general StunEffect, which would match it as well. An
    /// icon needs both a bundle and one of the four listed types; for the rest null means no sign.
    /// </summary>
    private static EffectVisualObject? FindSign(CreatureStackEffectBuilder effect) => effect switch
    {
        StunEffect { awakeOnDamage: true } => SimpleEffectVisualObject.AroundHead("asleep", -4, "e_unit_idle2"),
        StunEffect or ObliviateNonDispellEffect => SimpleEffectVisualObject.AroundHead("stun", -6, "e_unit_dazed"),
        VeilEffectBase => SimpleEffectVisualObject.AroundHead("blinded", -28),
        FearEffect => SimpleEffectVisualObject.OfIcon("Effects", "effect_" + effect.className),
        DescribedEffectBuilder { iconBundle: { } bundle } described and (CurseEffect or ControlEffect or BerserkEffect or IncapacityEffect) =>
            SimpleEffectVisualObject.OfIcon(bundle.name, described.iconSprite),
        _ => null,
    };

    /// <summary>Damage without an attacker: the battle pauses, so that the player sees the cause.</summary>
    private static AnimationBase BuildDamageAnimation(Component cause, string lasting)
    {
        // Names other than these two, including an empty one, end up as fire.
        var (effect, sound) = lasting switch
        {
            "poisoned" => ("poison_hit", "fx_poison"),
            "bleeding" => ("blood", "hit_flesh"),
            _ => ("fire_burn", "fx_burn"),
        };
        var hurt = new AnimationBuilder(cause.transform).OneShotEffect(effect, sound: sound, scale: 1.3f);
        hurt.seconds = 0.4f;
        return hurt;
    }
}
