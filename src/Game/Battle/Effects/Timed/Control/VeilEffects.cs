namespace Hexbanner;

/// <summary>Makes the actions of a blinded stack miss their targets.</summary>
public abstract class VeilEffectBase : DescribedEffectBuilder
{
    public int turns = 1;
    public float missChance = 1;

    protected internal override string? effectId => className.IfWhiteSpace(defaultId!);

    /// <summary>Whether this effect makes such an action miss.</summary>
    protected abstract bool Hides(ActionBase action);

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(VeilEffectBase data) : CountingCookie<VeilEffectBase>(data, data.turns);

    public sealed class Effect(VeilEffectBase builder) : BuiltEffect<VeilEffectBase, Cookie>(builder)
    {
        public override void BeforeSendAction(ActionBase action, CreatureStack target, ref ActionState state)
        {
            if (state.result == ActionResult.Miss || !builder.Hides(action))
                return;
            var chance = Strongest(static cookie => cookie.data.missChance);
            if (Chance.Roll(chance))
                state.result = ActionResult.Miss;
        }
    }
}

public sealed class VeilEffect : VeilEffectBase
{
    public const string Id = "Veil";

    protected internal override string defaultId => Id;
    protected override bool Hides(ActionBase action) => true;
}

/// <summary>Makes melee attacks miss, and shots at targets next to the shooter.</summary>
public sealed class MeleeVeilEffect : VeilEffectBase
{
    public const string Id = "MeleeVeil";

    protected internal override string defaultId => Id;
    protected override bool Hides(ActionBase action) => action is ActionMelee or ActionRanged { inProximity: true };
}

/// <summary>Makes shots miss, unless the shooter is forced into melee.</summary>
public sealed class RangedVeilEffect : VeilEffectBase
{
    public const string Id = "RangedVeil";

    protected internal override string defaultId => Id;
    protected override bool Hides(ActionBase action) => action is ActionRanged shot && !shot.StrikesAsMelee();
}

/// <summary>Makes both melee and ranged attacks miss.</summary>
public sealed class RangedMeleeVeilEffect : VeilEffectBase
{
    public const string Id = "RangedMeleeVeil";

    protected internal override string defaultId => Id;
    protected override bool Hides(ActionBase action) => action is ActionMelee or ActionRanged;
}
