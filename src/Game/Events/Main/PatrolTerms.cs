namespace Hexbanner;

/// <summary>What the popups of a patrol tell each other.</summary>
/// <param name="teamSize">At most so many go together.</param>
/// <param name="battleTimer">Seconds between two battles.</param>
/// <param name="battleCancel">Seconds after a search that was given up.</param>
public sealed record PatrolTerms(int eventId, int teamSize, int battleTimer, int battleCancel)
{
    public static PatrolTerms Of(EventMainData data) =>
        new(data.eventId, data.clanteamLimit, data.patrolBattleTimer, data.patrolBattleCancel);

    public void Explain() =>
        AlertPopup.Create(QvText.Agree(Localization.GetMessageFormat("EventMainPopup.PatrolDesc", teamSize))).wrapLength = 40;
}
