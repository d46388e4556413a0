namespace Hexbanner;

/// <summary>A stone whose fall hurts more the more throw it.</summary>
public sealed class ActionTargetedSpawnCyclopsStone : ActionTargetedSpawn;
