namespace Hexbanner;

/// <summary>Knocks the struck stack one tile back.</summary>
public sealed class ActionMeleeHitBack : ActionMelee;
