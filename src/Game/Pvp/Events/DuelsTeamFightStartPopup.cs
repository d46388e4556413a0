namespace Hexbanner;

/// <summary>Before a fight of two teams for the main event.</summary>
public sealed partial class DuelsTeamFightStartPopup : EventBattleStartPopup
{
    private const int N_FIRST_UNITS = 3, STARS_LIMIT = 9;

    /// <summary>So many of the first stacks fight, no more and no less.</summary>
    public int minUnitsCount = N_FIRST_UNITS;

    /// <summary>What the battle pays, compared with others.</summary>
    public float freeGoldFactor = 1;

    /// <summary>How much of the usual leadership a stack should have.</summary>
    public float minLeadFactor = 1;

    protected override void OnConfigure()
    {
        squad.judgedStacks = N_FIRST_UNITS;
        squad.leadershipFactor = minLeadFactor;
        base.OnConfigure();
    }

    public override ArmyErrorType CheckRestrictions()
    {
        var stars = squad.units.Take(N_FIRST_UNITS).Sum(unit => unit.creature != null ? unit.creature.level : 0);
        return stars is < 1 or > STARS_LIMIT ? ArmyErrorType.Stars : CheckFactions(N_FIRST_UNITS, minUnitsCount);
    }

    protected override string Describe(ArmyErrorType error) =>
        Localization.GetMessage("RaidbossBattleStartPopup.RefillText4") + "\n" + error switch
        {
            ArmyErrorType.UnavailableFactions => Localization.GetMessageFormat("OnlineHuntPopup.OpenHeroVia", TitleOf(currentFaction)),
            ArmyErrorType.Factions => Localization.GetMessageFormat("DuelsTeamFightStartPopup.AlreadyUse", TitleOf(currentFaction)),
            ArmyErrorType.Units => Localization.GetMessage("DuelsTeamFightStartPopup.NeedFactionSquad"),
            _ => "",
        };

    protected override PvpMatchingPopup Search()
    {
        player.isWeakArmy = false;
        var search = PvpTeamMatchingPopup.CreatePvp(
            new DuelsMatching(DuelsBattleMode.Custom2x2, DuelsBattleSide.Unknown, freeGoldFactor));
        RestAfter(search, player.cache.vars.teamFightCooldownBattle, player.cache.vars.teamFightCooldownCancel);
        return search;
    }
}
