namespace Hexbanner;

/// <summary>Reaches along the shooter's row as far as nobody stands between.</summary>
public sealed class ActionRangedDemoness : ActionRanged;
