namespace Hexbanner;

/// <summary>No shooters.</summary>
public sealed class ActionTargetingBuffMelee : ActionTargetingBuff;
