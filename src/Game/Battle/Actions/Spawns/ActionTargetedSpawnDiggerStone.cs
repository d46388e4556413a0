namespace Hexbanner;

/// <summary>Summons a wall whose hit points grow with the number of builders.</summary>
public sealed class ActionTargetedSpawnDiggerStone : ActionTargetedSpawn
{
    /// <summary>Hit points for each creature of the owner.</summary>
    public int spawnHitPointsBonus;

    protected override void SetUp(Creature creature) =>
        creature.attributes.maxHitPoints = spawnHitPointsBonus * casterCount;

    public override void OnSuccess(FieldTile target)
    {
        _stack!.patron = owner;
        _stack.isFlyable = true;
        // Bonuses for the side's creatures don't apply to the wall.
        _stack.hitPoints = spawnHitPointsBonus * casterCount;
    }
}
