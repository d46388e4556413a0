namespace Hexbanner;

/// <summary>Several shots share the damage.</summary>
public sealed class ActionRangedMultiply : ActionRanged
{
    public int shotCount = 2;

    /// <summary>Who stands too near is struck once.</summary>
    protected override int applyCount => inProximity ? 1 : Math.Max(1, shotCount);

    public override void Apply(FieldTile? target)
    {
        var factor = GetDamageFactor(targetTile);
        Shoot(target, factor / applyCount);
    }
}
