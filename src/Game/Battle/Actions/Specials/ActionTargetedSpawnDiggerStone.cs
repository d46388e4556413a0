namespace Hexbanner;

/// <summary>A wall, as strong as its builders are many.</summary>
public sealed class ActionTargetedSpawnDiggerStone : ActionTargetedSpawn
{
    /// <summary>Hit points for each builder.</summary>
    public int spawnHitPointsBonus;
}
