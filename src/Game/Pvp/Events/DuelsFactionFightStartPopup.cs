namespace Hexbanner;

/// <summary>The start popup for battles of the clan's patrol, in which each faction can fight once.</summary>
public sealed partial class DuelsFactionFightStartPopup : EventBattleStartPopup
{
    public int eventId;
    public EventType eventType = EventType.Patrol;

    /// <summary>Seconds until the next battle, after a battle and after a cancelled search.</summary>
    public float battleTimer, battleCancel;

    public override ArmyErrorType CheckRestrictions() => CheckFactions(Player.SquadSize, Player.SquadSize);

    protected override string Describe(ArmyErrorType error) => error switch
    {
        ArmyErrorType.UnavailableFactions => Localization.GetMessageFormat("OnlineHuntPopup.OpenHeroVia", TitleOf(_currentFaction)),
        ArmyErrorType.Factions => Localization.GetMessageFormat("DuelsTeamFightStartPopup.AlreadyUse", TitleOf(_currentFaction)),
        _ => Localization.GetMessage("DuelsTeamFightStartPopup.NeedFactionSquad"),
    };

    protected override PvpMatchingPopup Search()
    {
        player.isWeakArmy = false;
        var search = PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: true, eventId, eventType: eventType));
        SetCooldowns(search, battleTimer, battleCancel);
        return search;
    }
}
