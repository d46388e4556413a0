/*
 * Fills the stage area for the patrol event and runs the steps by which a clan team comes about.
 * The clan team's status picks the button's text key, its tap action and the message together, so
 * they can't disagree. A tap leads to the clan, to an order for a new team, to the assembly popup
 * or to the running team. An order that goes through reloads the event; a refused one reloads too
 * and may then open a team that exists by now.
 */
using System.Collections;

namespace Hexbanner;

// The patrol event, for which a clan member gathers a team.
public sealed partial class EventMainPopup
{
    private void ShowPatrol(EventMainData data)
    {
        var (key, go, message) = FindPatrolStep(data);
        ShowWay(data, (key, go));
        stageDescription.text = message;
        // ShowStage has just set the bar and the stage label, so this must run after it to hide
        // both until the team has started.
        if (data.clanteamStatus == ClanteamStatus.Started)
            return;
        stageDescription.text += "\n" + Localization.GetMessage("EventMainPopup.PatrolDiscuss");
        progressNode.opacity = 0;
        stageStatus.text = "";
    }

    /// <summary>
    /// A status without a case of its own gets a null action, which makes ShowWay disable the
    /// button.
    /// </summary>
    private (string key, Action? go, string message) FindPatrolStep(EventMainData data) => data.clanteamStatus switch
    {
        ClanteamStatus.NonClan =>
            ("ClanTabs.Clans", OpenClan, Localization.GetMessage("EventMainPopup.PatrolCantStart")),
        ClanteamStatus.CanStart => ("EventMainPopup.Start", () => StartTeam(data),
            Localization.GetMessageFormat("EventMainPopup.PatrolCanStart", data.clanteamLimit)),
        ClanteamStatus.CantStart =>
            ("ClanTabs.Chat", OpenClan, Localization.GetMessage("EventMainPopup.PatrolCantStart")),
        ClanteamStatus.Assemble => ("EventMainPopup.GoAssemble", () => OpenAssembly(data),
            Localization.GetMessageFormat("EventMainPopup.ClanteamAssemble", data.clanteamLeader.EscapeMarkup())),
        ClanteamStatus.Started => ("EventMainPopup.GoAssemble", OpenTeam,
            Join("EventMainPopup.Join", "EventMainPopup.Condition", Localization.GetMessage("EventMainPopup.Points"))),
        _ => ("EventMainPopup.Start", null, Localization.GetMessage("EventMainPopup.PatrolTimerLabel")),
    };

    private void OpenAssembly(EventMainData data)
    {
        var popup = Spawn(Prototype<EventAssembleTeamPopup>());
        popup.eventId = data.eventId;
        popup.teamCapacity = data.clanteamLimit;
        popup.action = Reload;
    }

    /// <summary>
    /// The tap that leads here is only set once a reply was read, so _data is there.
    /// </summary>
    private void OpenTeam() => Spawn(Prototype<EventPatrolTeamPopup>()).patrol = PatrolTerms.Of(_data!);

    private void OpenLadder() => Spawn(Prototype<EventPatrolTopPopup>()).patrol = PatrolTerms.Of(_data!);

    /// <summary>Shows the team of a clan mate who was quicker. It has room for the player.</summary>
    private IEnumerator FindOtherTeam(ExchangeOrder refused, bool isFree)
    {
        // The status must be read anew, as the refusal may mean that a clan mate has changed it.
        // Loading can also close this popup, hence the check after it.
        yield return Load();
        if (_isDone)
            yield break;
        // First the message, which the other window would cover.
        if (_data?.clanteamStatus == ClanteamStatus.CanStart || !isFree && refused.isReturned)
            yield return Utilities.WaitForPopup(refused.ShowError());
        if (_data is { clanteamStatus: ClanteamStatus.Assemble } data)
            OpenAssembly(data);
    }

    /// <summary>The clan's first team is free.</summary>
    private void StartTeam(EventMainData data)
    {
        var isFree = data.clanteamTeams == 0;
        // With 20 extra diamonds and a step of 10, a clan with 2 teams pays 20 + 2 * 10 = 40. A
        // paid team costs at least 1.
        var price = isFree ? new GameCost(GameCurrency.Gold, 0) : new(GameCurrency.Diamonds, Math.Max(
            1, data.patrolAssembleExtraDiamonds + data.clanteamTeams * data.patrolAssembleExtraDiamondsStep));
        ExchangeOrder.Place(
            new AssembleTeamOperation(ExchangeOperation.GetTimestamp(), price, (int)data.type, isFree, data.eventId), this, Reload,
            refused => this.StartRequest(FindOtherTeam(refused, isFree)),
            question: isFree
                ? Localization.GetMessage("EventMainPopup.ClanteamStart")
                : Localization.GetMessageFormat("EventMainPopup.ClanteamExtraStart", price));
    }
}
