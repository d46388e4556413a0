namespace Hexbanner;

/// <summary>A wall, as strong as its builders are many.</summary>
public sealed class ActionTargetedSpawnDiggerStone : ActionTargetedSpawn
{
    /// <summary>Hit points for each builder.</summary>
    public int spawnHitPointsBonus;

    protected override void SetUp(Creature creature) =>
        creature.attributes.maxHitPoints = spawnHitPointsBonus * casterCount;

    public override void OnSuccess(FieldTile target)
    {
        _stack!.patron = owner;
        _stack.isFlyable = true;
        // Nothing that strengthens a side's creatures strengthens a stone.
        _stack.hitPoints = spawnHitPointsBonus * casterCount;
    }
}
