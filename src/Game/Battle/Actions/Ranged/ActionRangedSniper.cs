namespace Hexbanner;

/// <summary>Hits harder when it hits the same stack again.</summary>
public sealed class ActionRangedSniper : ActionRanged
{
    public float damageBonus;
}
