using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Adds visuals and sounds to a hero's spell, as defined under "look" in its data.</summary>
internal static partial class SpellVisuals
{
    /// <summary>The hero has already raised his hand; the sound of the school is played before the effect.</summary>
    private const float SecondsOfGesture = 0.15f;

    /// <summary>The time after which the effect of a spell without a projectile is large enough to be seen as the cause.</summary>
    private const float SecondsOfEffect = 0.25f;

    /// <summary>The effects of spells are larger than those of creatures.</summary>
    private const float Scale = 1.6f;

    private const string Cast = "cast", Struck = "struck";

    public static void AddTo(Spell spell)
    {
        var look = spell.look ?? new ActionLook { effect = "buff_defence", sound = "fx_shield" };
        var sound = look.sound.IfEmpty(SoundOf(spell.gameObject.name));
        spell.actionAnimationEvent = AnimationBuilder.Act;
        var builder = new AnimationBuilder(spell.transform).After(0, "begin");
        if (spell.school != SpellSchool.None)
            builder.When("begin", builder.Sound("cast_" + spell.school.ToString().ToLowerInvariant()));
        if (spell is CompositeMultiTargetedSpell composite)
        {
            composite.perTargetAnimation = AnimationBuilder.ForEach(spell.gameObject.name, each => Strike(each, 0, look, sound));
            composite.perTargetAnimationTrigger = Cast;
            spell.actionAnimation = builder.After(SecondsOfGesture, Cast).BuildSignal(Cast);
        }
        else
            spell.actionAnimation = Strike(builder, SecondsOfGesture, look, sound);
        foreach (var healing in spell.GetComponentsInChildren<HealingApplicatorLevelsMass>(includeInactive: true))
            healing.anim = AnimationBuilder.EffectForEach(look.effect, Scale);
        EffectVisuals.AddTo(spell.gameObject);
    }

    /// <summary>
    /// Shows a glow in the colour of the school around the hero. Meanwhile the large texture of the spell is loaded, so that it
    /// is ready at the hit.
    /// </summary>
    public static void ShowCasting(Spell spell, Vector3 feet)
    {
        QvSpriteBundle.Load(BattleArt.Effects)?.PreloadAnimation(spell.look?.effect ?? "");
        OneShotEffect.Show("casting", feet + new Vector3(0, 56, 1), 1.7f).color = Color.Hex(spell.school switch
        {
            SpellSchool.Fire => "#FF9A4A",
            SpellSchool.Ice => "#8FDCFF",
            SpellSchool.Nature => "#A5F07A",
            SpellSchool.Darkness => "#B98FE0",
            SpellSchool.Rage => "#FF6A5A",
            SpellSchool.Mystics => "#7FE0D0",
            _ => "#FFE07A",
        });
    }

    private static AnimationChain Strike(AnimationBuilder builder, float start, ActionLook look, string sound)
    {
        builder.After(start, Cast).When(Cast, builder.Sound(sound));
        return look.shot != ""
            ? builder.BuildFall(ProjectileStyle.Of(look), Cast, Scale)
            : builder.When(Cast, builder.Effect(look.effect, Scale)).After(start + SecondsOfEffect, Struck).Build(Struck);
    }

    /// <summary>The sound of "Darkness.BlackSpot" is "spell_darkness_black_spot".</summary>
    private static string SoundOf(string name) =>
        "spell_" + Capitals().Replace(name, "_$0").Replace("._", "_").TrimStart('_').ToLowerInvariant();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capitals();
}
