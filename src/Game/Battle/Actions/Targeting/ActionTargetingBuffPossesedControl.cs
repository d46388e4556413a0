namespace Hexbanner;

/// <summary>Stacks that the owner is strong enough to control.</summary>
public sealed class ActionTargetingBuffPossesedControl : ActionTargetingBuff
{
    public int maxLevel;

    /// <summary>What one creature of the owner can control.</summary>
    public int leadershipUnit;

    /// <summary>The same in duels, if it is above 0.</summary>
    public int leadershipUnitPvp = -1;

    public CreatureStackEffectBuilder? effect;

    public const string PvpTag = "PvP";
}
