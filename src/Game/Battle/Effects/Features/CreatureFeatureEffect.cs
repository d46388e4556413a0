namespace Hexbanner;

/// <summary>
/// The permanent effect of a passive ability: without applications, from the start of the battle to the stack's death.
/// </summary>
public abstract class CreatureFeatureEffect : CreatureStackEffect
{
    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
}

/// <summary>The permanent effect of a passive ability that reads its parameters from the feature that created it.</summary>
public abstract class CreatureFeatureEffect<TData>(TData data) : CreatureFeatureEffect
{
    public TData data { get; } = data;

    public TData GetData() => data;
}
