namespace Hexbanner;

/// <summary>An enchantment that some can resist.</summary>
public sealed class ActionBuffCalypsoHypnosis : ActionBuff;
