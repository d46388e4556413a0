namespace Hexbanner;

/// <summary>Loses force with every step.</summary>
public sealed class ActionRangedShotgun : ActionRanged
{
    /// <summary>The distance from which it loses force.</summary>
    public int rangeReduce = 3;

    /// <summary>Percent for each step.</summary>
    public float reduceFactor = 10;
}
