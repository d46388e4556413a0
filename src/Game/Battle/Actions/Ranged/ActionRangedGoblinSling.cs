namespace Hexbanner;

/// <summary>Its stone goes astray: it hits a random weak comrade of the chosen target.</summary>
public sealed class ActionRangedGoblinSling : ActionRanged;
