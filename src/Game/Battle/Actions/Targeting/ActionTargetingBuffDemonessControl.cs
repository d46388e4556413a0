namespace Hexbanner;

/// <summary>Men whom the owner is strong enough to control.</summary>
public sealed class ActionTargetingBuffDemonessControl : ActionTargetingBuff
{
    public int maxLevel;

    /// <summary>What one creature of the owner can control.</summary>
    public int leadershipUnit;

    public CreatureStackEffectBuilder? effect;
}
