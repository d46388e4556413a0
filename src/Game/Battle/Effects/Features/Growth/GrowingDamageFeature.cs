namespace Hexbanner;

/// <summary>A growing passive whose steps add to every hit.</summary>
public abstract class GrowingDamageFeature : GrowingFeature
{
    /// <summary>The share of a hit's damage that each step adds.</summary>
    public float deltaIncreaseFactor;
}

public abstract class GrowingDamageEffect<TData>(TData data) : GrowingEffect<TData>(data)
    where TData : GrowingDamageFeature
{
    public override void AffectDealtDamageValue(
        ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value) =>
        value += (int)Fix64.Round((Fix64)value * increases * Utilities.ToFix64(data.deltaIncreaseFactor));
}
