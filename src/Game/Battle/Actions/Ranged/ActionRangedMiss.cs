namespace Hexbanner;

/// <summary>Sometimes misses.</summary>
public sealed class ActionRangedMiss : ActionRanged
{
    public float missChance;
    public string applySound = "";
}
