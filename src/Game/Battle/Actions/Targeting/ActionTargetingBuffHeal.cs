namespace Hexbanner;

/// <summary>Everything that lives: no machines.</summary>
public sealed class ActionTargetingBuffHeal : ActionTargetingBuff;
