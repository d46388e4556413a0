namespace Hexbanner;

/// <summary>Several shots share the damage.</summary>
public sealed class ActionRangedMultiply : ActionRanged
{
    public int shotCount = 2;

    /// <summary>With an enemy next to the shooter there is only one hit.</summary>
    protected override int applyCount => inProximity ? 1 : Math.Max(1, shotCount);

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        base.FindHits(from, target).Select(hit => hit.Split(applyCount));

    public override void Apply(FieldTile? target) => Shoot(target, GetDamageFactor(target) / applyCount);
}
