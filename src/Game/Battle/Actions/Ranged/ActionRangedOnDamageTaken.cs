namespace Hexbanner;

/// <summary>A shot that nobody fires: the answer of an armour.</summary>
public sealed class ActionRangedOnDamageTaken : ActionRanged;
