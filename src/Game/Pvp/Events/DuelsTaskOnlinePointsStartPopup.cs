namespace Hexbanner;

/// <summary>Before a duel that brings points for a task of the main event.</summary>
public sealed partial class DuelsTaskOnlinePointsStartPopup : EventBattleStartPopup
{
    private const float BattleSeconds = 300;

    /// <summary>The only one whose creatures may fight.</summary>
    public CreatureFaction taskFaction;

    public EventType eventType = EventType.OnlinePoints;

    /// <summary>The hero of the faction has to lead them.</summary>
    public bool raceHeroNeeded;

    public QvButtonBase _buttonTrimLeadership;
    public QvSprite trimTick;

    protected override CreatureFaction? leader => raceHeroNeeded ? taskFaction : null;

    protected override void OnConfigure()
    {
        _buttonTrimLeadership.Tap = _ =>
        {
            player.duelSettings.pvpTrimLeadership = !player.duelSettings.pvpTrimLeadership;
            ShowTrim();
        };
        ShowTrim();
        base.OnConfigure();
    }

    private void ShowTrim() => trimTick.opacity = player.duelSettings.pvpTrimLeadership ? 1 : 0;

    public override ArmyErrorType CheckRestrictions() =>
        raceHeroNeeded && !CheckHero(taskFaction) ? ArmyErrorType.UnavailableFactions
        : squad.creatures.Count(creature => creature.faction == taskFaction) < Player.SquadSize ? ArmyErrorType.Units
        : ArmyErrorType.None;

    protected override string Describe(ArmyErrorType error) => Localization.GetMessageFormat(
        error == ArmyErrorType.UnavailableFactions
            ? "OnlineHuntPopup.OpenHeroVia"
            : "FactionDungeonBattleStartPopup.OnlyFactionSquad", TitleOf(taskFaction));

    protected override PvpMatchingPopup Search()
    {
        var search = PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, player.duelSettings.pvpTrimLeadership, eventType: eventType));
        search.onConsumeDuel = _ =>
        {
            player.teamFightBattleTimer = BattleSeconds;
            player.Save(false);
            return true;
        };
        return search;
    }
}
