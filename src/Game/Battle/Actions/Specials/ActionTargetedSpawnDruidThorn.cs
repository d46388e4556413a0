namespace Hexbanner;

/// <summary>Thorns, as many as the druids can call.</summary>
public sealed class ActionTargetedSpawnDruidThorn : ActionTargetedSpawn;
