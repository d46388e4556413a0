namespace Hexbanner;

/// <summary>Stacks with special actions.</summary>
public sealed class ActionTargetingBuffAbilities : ActionTargetingBuff;
