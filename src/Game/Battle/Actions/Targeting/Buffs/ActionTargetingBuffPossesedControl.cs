namespace Hexbanner;

/// <summary>Any stack whose leadership the owner can control.</summary>
public sealed class ActionTargetingBuffPossesedControl : ActionTargetingBuffControl
{
    /// <summary>The battle category of duels.</summary>
    public const string PvpTag = "PvP";

    /// <summary>The leadership that one creature of the owner can control in duels; used when positive.</summary>
    public int leadershipUnitPvp = -1;

    protected override int currentUnit =>
        leadershipUnitPvp >= 1 && BattleScene.current.configuration?.category == PvpTag
            ? leadershipUnitPvp
            : leadershipUnit;
}
