namespace Hexbanner;

/// <summary>Marks targets on which its effect can't take hold.</summary>
public sealed class ActionRangedShipBoyShot : ActionRanged;
