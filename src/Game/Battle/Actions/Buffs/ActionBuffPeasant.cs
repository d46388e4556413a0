namespace Hexbanner;

/// <summary>Leaves the turn to a stack that can still walk.</summary>
public sealed class ActionBuffPeasant : ActionBuff;
