namespace Hexbanner;

/// <summary>Nobody knows what will come: creature and rule are drawn for the battle.</summary>
public sealed class ActionTargetedSpawnDemonolog : ActionTargetedSpawn
{
    public ActionTargetingBase[]? targetingsRandom;
    public Creature[]? creatureRandom;

    /// <summary>Weights.</summary>
    public int[]? creatureRandomWidth;
}
