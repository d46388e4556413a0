namespace Hexbanner;

/// <summary>Several shots share the damage.</summary>
public sealed class ActionRangedMultiply : ActionRanged
{
    public int shotCount = 2;

    protected override int applyCount => Math.Max(1, shotCount);

    public override void Apply(FieldTile? target)
    {
        var factor = GetDamageFactor(targetTile);
        Shoot(target, inProximity ? factor : factor / applyCount);
    }
}
