namespace Hexbanner;

/// <summary>
/// Takes something from a stack by one flag for some turns. All applications of one kind join one effect,
/// whatever names their builders have in texts.
/// </summary>
public abstract class IncapacityEffect : DescribedEffectBuilder
{
    public int turns = 1;

    protected abstract string flag { get; }
    protected virtual bool canDispell => true;
    protected internal override string? effectId => defaultId;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(IncapacityEffect data) : CountingCookie<IncapacityEffect>(data, data.turns);

    public sealed class Effect(IncapacityEffect builder) : BuiltEffect<IncapacityEffect, Cookie>(builder)
    {
        public override bool canDispell => builder.canDispell;

        public override void Affect(CreatureAttributes attributes) => attributes.AddFlag(builder.flag);
    }
}

/// <summary>Leaves a stack nothing but its plain attack.</summary>
public sealed class SilenceEffect : IncapacityEffect
{
    public const string Id = "Silence";

    protected internal override string defaultId => Id;
    protected override string flag => CreatureAttributes.Silence;
}

/// <summary>Charms a stack into silence; it adds to an ordinary one.</summary>
public sealed class SilenceNonDispellEffect : IncapacityEffect
{
    public const string Id = "Charm";

    protected internal override string defaultId => Id;
    protected override string flag => CreatureAttributes.Silence;
}

/// <summary>Makes a stack forget to take its turns, and nothing can dispel that.</summary>
public sealed class ObliviateNonDispellEffect : IncapacityEffect
{
    public const string Id = "Obliviate";

    protected internal override string defaultId => Id;
    protected override string flag => CreatureAttributes.SkipTurn;
    protected override bool canDispell => false;
}
