namespace Hexbanner;

/// <summary>The bonus of the hero's skin for creatures of its faction, for the whole battle.</summary>
public abstract class SkinEffect(SkinMetadata skin) : CreatureStackEffect
{
    public SkinMetadata skin { get; } = skin;

    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}

/// <summary>A skin's effect that reads its parameters from the definition that created it.</summary>
public abstract class SkinEffect<TData>(TData data, SkinMetadata skin) : SkinEffect(skin)
    where TData : SkinEffectMetadata
{
    public TData data { get; } = data;
}
