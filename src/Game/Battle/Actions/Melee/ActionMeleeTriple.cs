namespace Hexbanner;

/// <summary>Three blows share the damage; the third brings the effects.</summary>
public sealed class ActionMeleeTriple : ActionMelee;
