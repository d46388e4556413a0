/*
 * Gates a duel search behind a squad made up of one faction's creatures, led by that faction's
 * hero if the event asks for it. The base class calls CheckRestrictions when the squad changes and
 * again on start, and only None lets the start go on to Search. The trim tick edits a player
 * setting, which Search reads when it builds the matching.
 */
namespace Hexbanner;

/// <summary>The start popup for duels that give points for the main event.</summary>
public sealed partial class DuelsTaskOnlinePointsStartPopup : EventBattleStartPopup
{
    /// <summary>Seconds until the next battle.</summary>
    private const float BattleCooldown = 300;

    /// <summary>Only creatures of this faction are allowed.</summary>
    public CreatureFaction taskFaction;

    public EventType eventType = EventType.OnlinePoints;

    /// <summary>The hero of this faction has to lead the squad.</summary>
    public bool raceHeroNeeded;

    public QvButtonBase _buttonTrimLeadership;
    public QvSprite trimTick;

    /// <summary>
    /// Null makes DoStart skip its change of faction.
    /// </summary>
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

    /// <summary>
    /// The hero is tested first, so a missing one is reported even if the squad is wrong too.
    /// Counting matches against SquadSize also rejects short squads.
    /// </summary>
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
        // Uses only the static player and a constant, because DoStart closes this popup right
        // after Search returns.
        search.onConsumeDuel = _ =>
        {
            player.teamFightBattleTimer = BattleCooldown;
            player.Save(false);
            return true;
        };
        return search;
    }
}
