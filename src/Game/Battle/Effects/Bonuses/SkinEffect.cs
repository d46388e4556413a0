namespace Hexbanner;

/// <summary>What the hero's skin does for the creatures of its faction, for the whole battle.</summary>
public abstract class SkinEffect(SkinMetadata skin) : CreatureStackEffect
{
    public SkinMetadata skin { get; } = skin;

    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}

/// <summary>A skin's effect that reads the numbers of the definition which made it.</summary>
public abstract class SkinEffect<TData>(TData data, SkinMetadata skin) : SkinEffect(skin)
    where TData : SkinEffectMetadata
{
    public TData data { get; } = data;
}
