namespace Hexbanner;

/// <summary>Any stack that the owner is strong enough to control.</summary>
public sealed class ActionTargetingBuffPossesedControl : ActionTargetingBuffControl
{
    /// <summary>The category of duels.</summary>
    public const string PvpTag = "PvP";

    /// <summary>What one creature of the owner can control in duels, if it is above 0.</summary>
    public int leadershipUnitPvp = -1;

    protected override int currentUnit =>
        leadershipUnitPvp >= 1 && BattleScene.current.configuration?.category == PvpTag
            ? leadershipUnitPvp
            : leadershipUnit;
}
