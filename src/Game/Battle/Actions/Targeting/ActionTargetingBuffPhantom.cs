namespace Hexbanner;

/// <summary>Stacks with room for a copy beside them.</summary>
public sealed class ActionTargetingBuffPhantom : ActionTargetingBuff;
