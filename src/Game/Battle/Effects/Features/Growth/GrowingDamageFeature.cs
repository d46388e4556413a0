namespace Hexbanner;

/// <summary>A growing passive ability that increases damage with each step.</summary>
public abstract class GrowingDamageFeature : GrowingFeature
{
    /// <summary>The share of the damage added by each step.</summary>
    public float deltaIncreaseFactor;
}

public abstract class GrowingDamageEffect<TData>(TData data) : GrowingEffect<TData>(data)
    where TData : GrowingDamageFeature
{
    public override void AffectDealtDamageValue(
        ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value) =>
        value += (int)Fix64.Round((Fix64)value * increases * Utilities.ToFix64(data.deltaIncreaseFactor));
}
