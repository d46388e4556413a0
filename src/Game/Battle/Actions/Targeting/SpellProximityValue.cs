namespace Hexbanner;

/// <summary>The distance to the stack whose turn it is, for each creature level from 1.</summary>
public struct SpellProximityValue
{
    public int[] lvls;
}
