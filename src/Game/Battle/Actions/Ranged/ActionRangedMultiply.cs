namespace Hexbanner;

/// <summary>Several shots share the damage.</summary>
public sealed class ActionRangedMultiply : ActionRanged
{
    public int shotCount = 2;

    /// <summary>With an enemy next to the shooter there is only one hit.</summary>
    protected override int applyCount => inProximity ? 1 : Math.Max(1, shotCount);

    public override void Apply(FieldTile? target)
    {
        var factor = GetDamageFactor(targetTile);
        Shoot(target, factor / applyCount);
    }
}
