namespace Hexbanner;

/// <summary>
/// The effect of one builder. Later applications may come from other builders with the same id; what they
/// share is read from <see cref="builder"/>, and what each adds from its cookie's builder.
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
/// A built effect that asks for no new attributes by itself: either its applications do, or it changes none.
/// </summary>
public abstract class QuietEffect<TBuilder, TCookie>(TBuilder builder) : BuiltEffect<TBuilder, TCookie>(builder)
    where TBuilder : CreatureStackEffectBuilder
    where TCookie : CreatureStackEffectCookie
{
    public override void Activate() { }
    public override void Deactivate() { }
}

/// <summary>An application that knows the builder which made it.</summary>
public abstract class BuiltCookie<TBuilder>(TBuilder data) : CreatureStackEffectCookie
    where TBuilder : CreatureStackEffectBuilder
{
    public readonly TBuilder data = data;

    public override string? id => data.effectId;
}

/// <summary>An application that counts by itself and knows the builder which made it.</summary>
public abstract class CumulativeCookie<TBuilder>(TBuilder data) : CumulativeCreatureStackEffectCookie
    where TBuilder : CreatureStackEffectBuilder
{
    public readonly TBuilder data = data;

    public override string? id => data.effectId;
}

/// <summary>An application that counts its turns upwards, until it has lasted its time.</summary>
public abstract class CountingCookie<TBuilder>(TBuilder data, int duration) : BuiltCookie<TBuilder>(data)
    where TBuilder : CreatureStackEffectBuilder
{
    public int turns;

    public override void OnNewTurn() => turns++;
    public override bool IsOver() => turns >= duration;
}
