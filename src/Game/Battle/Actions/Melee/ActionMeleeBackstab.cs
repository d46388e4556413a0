namespace Hexbanner;

/// <summary>Strikes only from behind.</summary>
public sealed class ActionMeleeBackstab : ActionMelee;
