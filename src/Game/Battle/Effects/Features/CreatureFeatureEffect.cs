namespace Hexbanner;

/// <summary>The permanent effect of a creature's passive: without applications, from set-up to death.</summary>
public abstract class CreatureFeatureEffect : CreatureStackEffect
{
    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
}

/// <summary>The permanent effect of a passive that reads the numbers of the feature which made it.</summary>
public abstract class CreatureFeatureEffect<TData>(TData data) : CreatureFeatureEffect
{
    public TData data { get; } = data;

    public TData GetData() => data;
}
