namespace Hexbanner;

/// <summary>Gives each target one of several effects.</summary>
public sealed class ActionBuffRandomTargetsAndEffects : ActionBuffRandom
{
    /// <summary>Their chances of success are their weights.</summary>
    public ActionEffect[]? items;

    public int minLevel;
    public int maxLevel;
    public CreatureFaction faction;
}
