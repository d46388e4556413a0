namespace Hexbanner;

/// <summary>Only shooters.</summary>
public sealed class ActionTargetingBuffRange : ActionTargetingBuff;
