namespace Hexbanner;

/// <summary>Before a battle of the clan's patrol, in which each faction fights once.</summary>
public sealed partial class DuelsFactionFightStartPopup : EventBattleStartPopup
{
    public int eventId;
    public EventType eventType = EventType.Patrol;

    /// <summary>Seconds until the next battle: after one, and after a search that the player has given up.</summary>
    public float battleTimer, battleCancel;

    public override ArmyErrorType CheckRestrictions() => CheckFactions(Player.SquadSize, Player.SquadSize);

    protected override string Describe(ArmyErrorType error) => error switch
    {
        ArmyErrorType.UnavailableFactions => Localization.GetMessageFormat("OnlineHuntPopup.OpenHeroVia", TitleOf(currentFaction)),
        ArmyErrorType.Factions => Localization.GetMessageFormat("DuelsTeamFightStartPopup.AlreadyUse", TitleOf(currentFaction)),
        _ => Localization.GetMessage("DuelsTeamFightStartPopup.NeedFactionSquad"),
    };

    protected override PvpMatchingPopup Search()
    {
        player.isWeakArmy = false;
        var search = PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: true, eventId, eventType: eventType));
        RestAfter(search, battleTimer, battleCancel);
        return search;
    }
}
