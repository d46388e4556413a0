namespace Hexbanner;

/// <summary>How near the acting stack must be, by the level of its creature from 1.</summary>
public struct SpellProximityValue
{
    public int[] lvls;
}
