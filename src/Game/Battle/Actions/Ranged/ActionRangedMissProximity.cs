namespace Hexbanner;

/// <summary>Sometimes misses targets that aren't near.</summary>
public sealed class ActionRangedMissProximity : ActionRanged
{
    public float missChance;
    public string applySound = "";
    public int proximityAccurate = 3;
}
