namespace Hexbanner;

/// <summary>Three heads strike the three neighbours before the owner.</summary>
public sealed class ActionMeleeCerberus : ActionMelee;
