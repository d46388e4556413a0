namespace Hexbanner;

/// <summary>
/// An effect created by a builder. Further applications may come from other builders with the same id: shared parameters are read
/// from <see cref="builder"/>, those of a single application from the builder of its cookie.
/// </summary>
public abstract class BuiltEffect<TBuilder, TCookie>(TBuilder builder) : CookieEffect<TCookie>
    where TBuilder : CreatureStackEffectBuilder
    where TCookie : CreatureStackEffectCookie
{
    public readonly TBuilder builder = builder;

    public override string? id => builder.effectId;
    public override CreatureStackEffectType type => CreatureStackEffectType.Casted;
    public override bool hasDescription => builder.hasDescription;
    public override CreatureStackEffectDescription? GetDescription() => builder.Describe();
    public override CreatureStackEffectVisual? GetVisualization() => builder != null ? builder.visualization : null;
}

/// <summary>
/// An effect whose applications don't invalidate the stack's attributes by default: they either do so themselves, or change none.
/// </summary>
public abstract class QuietEffect<TBuilder, TCookie>(TBuilder builder) : BuiltEffect<TBuilder, TCookie>(builder)
    where TBuilder : CreatureStackEffectBuilder
    where TCookie : CreatureStackEffectCookie
{
    public override void Activate() { }
    public override void Deactivate() { }
}

/// <summary>An application that keeps a reference to its builder.</summary>
public abstract class BuiltCookie<TBuilder>(TBuilder data) : CreatureStackEffectCookie
    where TBuilder : CreatureStackEffectBuilder
{
    public readonly TBuilder data = data;

    public override string? id => data.effectId;
}

/// <summary>An application whose value is added to that of the others, with a reference to its builder.</summary>
public abstract class CumulativeCookie<TBuilder>(TBuilder data) : CumulativeCreatureStackEffectCookie
    where TBuilder : CreatureStackEffectBuilder
{
    public readonly TBuilder data = data;

    public override string? id => data.effectId;
}

/// <summary>An application that counts its turns upwards until its duration is reached.</summary>
public abstract class CountingCookie<TBuilder>(TBuilder data, int duration) : BuiltCookie<TBuilder>(data)
    where TBuilder : CreatureStackEffectBuilder
{
    public int turns;

    public override int remainingTurns => duration - turns;

    public override void OnNewTurn() => turns++;
    public override bool IsOver() => turns >= duration;
}
