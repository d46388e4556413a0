namespace Hexbanner;

/// <summary>The start popup for team fights of the main event, two against two.</summary>
public sealed partial class DuelsTeamFightStartPopup : EventBattleStartPopup
{
    private const int N_FIRST_UNITS = 3, STARS_LIMIT = 9;

    /// <summary>How many of the first three slots have to be occupied.</summary>
    public int minUnitsCount = N_FIRST_UNITS;

    /// <summary>The gold of the battle, as a multiple of the usual amount.</summary>
    public float freeGoldFactor = 1;

    /// <summary>The share of the usual leadership that each stack should have.</summary>
    public float minLeadFactor = 1;

    protected override void OnConfigure()
    {
        squad.checkedStackCount = N_FIRST_UNITS;
        squad.leadershipFactor = minLeadFactor;
        base.OnConfigure();
    }

    public override ArmyErrorType CheckRestrictions()
    {
        var stars = squad.units.Take(N_FIRST_UNITS).Sum(unit => unit.creature != null ? unit.creature.level : 0);
        return stars is < 1 or > STARS_LIMIT ? ArmyErrorType.Stars : CheckFactions(N_FIRST_UNITS, minUnitsCount);
    }

    private static string rule => Localization.GetMessage("RaidbossBattleStartPopup.RefillText4") + "\n";

    protected override string permission => rule + base.permission;

    protected override string Describe(ArmyErrorType error) =>
        rule + error switch
        {
            ArmyErrorType.UnavailableFactions => Localization.GetMessageFormat("OnlineHuntPopup.OpenHeroVia", TitleOf(_currentFaction)),
            ArmyErrorType.Factions => Localization.GetMessageFormat("DuelsTeamFightStartPopup.AlreadyUse", TitleOf(_currentFaction)),
            ArmyErrorType.Units => Localization.GetMessage("DuelsTeamFightStartPopup.NeedFactionSquad"),
            _ => "",
        };

    protected override PvpMatchingPopup Search()
    {
        player.isWeakArmy = false;
        var search = PvpTeamMatchingPopup.CreatePvp(
            new DuelsMatching(DuelsBattleMode.Custom2x2, DuelsBattleSide.Unknown, freeGoldFactor));
        SetCooldowns(search, player.cache.vars.teamFightCooldownBattle, player.cache.vars.teamFightCooldownCancel);
        return search;
    }
}
