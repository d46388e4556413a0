namespace Hexbanner;

/// <summary>Only skeletons.</summary>
public sealed class ActionTargetingImmunity : ActionTargetingBuff;
