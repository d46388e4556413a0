namespace Hexbanner;

/// <summary>Deals less damage with every step of distance.</summary>
public sealed class ActionRangedShotgun : ActionRanged
{
    /// <summary>The distance from which the damage is reduced.</summary>
    public int rangeReduce = 3;

    /// <summary>Percent of the damage for each step.</summary>
    public float reduceFactor = 10;

    protected override Fix64 GetDamageFactor(FieldTile? target)
    {
        if (inProximity || owner == null || target == null)
            return base.GetDamageFactor(target);
        var steps = BattleScene.current.GetDistance(target, owner.tile) - rangeReduce + 1;
        return steps > 0 ? Fix64.One - steps * (Utilities.ToFix64(reduceFactor) / 100) : Fix64.One;
    }
}
