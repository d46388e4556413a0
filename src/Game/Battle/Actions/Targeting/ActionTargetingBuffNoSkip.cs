namespace Hexbanner;

/// <summary>Stacks that don't lose their turn anyway.</summary>
public sealed class ActionTargetingBuffNoSkip : ActionTargetingBuff;
