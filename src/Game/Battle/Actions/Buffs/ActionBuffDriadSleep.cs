namespace Hexbanner;

/// <summary>Refuses whom its effect can't reach.</summary>
public sealed class ActionBuffDriadSleep : ActionBuff;
