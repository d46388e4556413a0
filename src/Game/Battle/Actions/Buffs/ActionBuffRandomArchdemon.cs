namespace Hexbanner;

/// <summary>Looks for enemies on whom its effects can take hold.</summary>
public sealed class ActionBuffRandomArchdemon : ActionBuffRandom;
