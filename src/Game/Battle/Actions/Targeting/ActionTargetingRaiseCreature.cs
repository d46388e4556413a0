namespace Hexbanner;

/// <summary>Bodies, but for some kinds.</summary>
public sealed class ActionTargetingRaiseCreature : ActionTargetingPlaceCreature
{
    /// <summary>Beginnings of class names that can't be raised.</summary>
    public string[]? ignorePrefixes;
}
