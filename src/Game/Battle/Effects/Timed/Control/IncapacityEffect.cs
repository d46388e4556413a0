namespace Hexbanner;

/// <summary>
/// Sets a flag that takes an ability from a stack for some turns. All applications of one type are merged, whatever the names of
/// their builders.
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

/// <summary>The stack can only use its default attack.</summary>
public sealed class SilenceEffect : IncapacityEffect
{
    public const string Id = "Silence";

    protected internal override string defaultId => Id;
    protected override string flag => CreatureAttributes.Silence;
}

/// <summary>The same as <see cref="SilenceEffect"/>, but not merged with it. It can be dispelled, despite its name.</summary>
public sealed class SilenceNonDispellEffect : IncapacityEffect
{
    public const string Id = "Charm";

    protected internal override string defaultId => Id;
    protected override string flag => CreatureAttributes.Silence;
}

/// <summary>The stack loses its turns, and the effect can't be dispelled.</summary>
public sealed class ObliviateNonDispellEffect : IncapacityEffect
{
    public const string Id = "Obliviate";

    protected internal override string defaultId => Id;
    protected override string flag => CreatureAttributes.SkipTurn;
    protected override bool canDispell => false;
}
