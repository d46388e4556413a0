namespace Hexbanner;

/// <summary>Raises a body.</summary>
public sealed class ActionTargetedRaise : ActionTargetedSpawn;
