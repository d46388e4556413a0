namespace Hexbanner;

/// <summary>The rules of a patrol event, which its popups pass on to each other.</summary>
/// <param name="clanteamLimit">The most members that a team can have.</param>
/// <param name="patrolBattleTimer">Seconds between two battles.</param>
/// <param name="patrolBattleCancel">Seconds to wait after cancelling a search.</param>
public sealed record PatrolTerms(int eventId, int clanteamLimit, int patrolBattleTimer, int patrolBattleCancel)
{
    public static PatrolTerms Of(EventMainData data) =>
        new(data.eventId, data.clanteamLimit, data.patrolBattleTimer, data.patrolBattleCancel);

    /// <summary>Lets a button explain the rules.</summary>
    public void Explain(QvButtonBase button) => button.ExplainAndTell(() => new Hint(
        Localization.GetMessage("EventMainPopup.HowItWorks"), Localization.GetMessageFormat("EventMainPopup.PatrolDesc", clanteamLimit)));
}
