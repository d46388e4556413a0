/*
 * Opens the matching popups with made-up players and no server. Each example calls Open, which
 * prepares a sample game and gives the popup a SampleMatching. That class replaces Connect and
 * Cancel of the real search, so no request is sent, and after a delay it reports a battle built
 * from MakeSession through Succeed.
 */
namespace Hexbanner;

/// <summary>Examples of searches, which find their match after some seconds without a server.</summary>
internal static class MatchingExamples
{
    private const float Seconds = 4.5f;

    /// <summary>
    /// Without a function that makes a battle, the search goes on until it is cancelled or disposed
    /// of.
    /// </summary>
    [Example("matching")]
    private static void ShowSearch() => Open(PvpMatchingPopup.Create, 2, null);

    [Example("matching-found")]
    private static void ShowFound() => Open(PvpMatchingPopup.Create, 2, session => new PvpBattleConfiguration(NotConnected(), session));

    [Example("matching-team")]
    private static void ShowTeam() =>
        Open(PvpTeamMatchingPopup.CreatePvp, 4, session => new TeamPvpBattleConfiguration(NotConnected(), session));

    /// <summary>A friendly duel of two teams, in which the partner and an opponent wait for the fourth player.</summary>
    [Example("matching-joined")]
    private static void ShowJoined() => OpenJoined(DuelsBattleSide.Left, DuelsBattleSide.Right);

    [Example("matching-joined-right")]
    private static void ShowJoinedAtRight() => OpenJoined(DuelsBattleSide.Right, DuelsBattleSide.Left);

    private static void OpenJoined(DuelsBattleSide own, DuelsBattleSide enemy)
    {
        // The first of the three players is the user himself and is skipped. That leaves the Orcs
        // with id 2 for his own side and the Elves with id 3 for the other.
        var others = MakeSession(3).Array("players")!.Skip(1).Select(player => DuelsEnemy.Read(player, adaptData: false)).ToList();
        Open(PvpTeamMatchingPopup.CreatePvp, 4, null, own, (others[0], own), (others[1], enemy));
    }

    [Example("matching-raid")]
    private static void ShowRaid() =>
        Open(PveMatchingPopup.CreatePve, 3, session => RaidbossBattleConfiguration.CreateConfiguration(NotConnected(), session));

    private static void Open(
        Func<DuelsMatching, PvpMatchingPopup> create, int players, Func<JObject, PvpBattleConfiguration>? makeBattle,
        DuelsBattleSide side = DuelsBattleSide.Unknown, params (DuelsEnemy, DuelsBattleSide)[] joined)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        SampleGame.Register(Player.current, "Vesna Holt", 300);
        // The session and the battle are made only when the delay is over, so a search that was
        // cancelled before creates neither.
        create(new SampleMatching(makeBattle is null ? null : () => makeBattle(MakeSession(players)), side, joined));
    }

    /// <summary>
    /// The connection is only constructed, to satisfy the battle's parameters; nothing here calls
    /// Connect on it.
    /// </summary>
    private static NetworkConnection NotConnected() => new(WebSocketConnection.Make("ws://localhost/"), false);

    /// <summary>
    /// Makes at most four players, as there are four factions. Ids start at 1 and ratings rise by
    /// 40: three players get 300, 340 and 380. The first matches the name and rating that Open
    /// registers.
    /// </summary>
    internal static JObject MakeSession(int players) => new()
    {
        ["index"] = 0,
        ["random"] = 1,
        ["players"] = new[] { "Knights", "Orcs", "Elves", "Undead" }.Take(players).Select((faction, i) => (JValue?)new JObject
        {
            ["id"] = i + 1,
            ["name"] = i == 0 ? "Vesna Holt" : $"[AI] {faction} {i}",
            ["level"] = 12,
            ["rating"] = 300 + 40 * i,
            ["faction"] = faction,
            ["army"] = new JArray { new JObject { ["id"] = "Footman", ["count"] = 30 } },
        }).ToJArray(),
        ["allyIndex"] = 1,
        ["enemyIndex0"] = 2,
        ["enemyIndex1"] = 3,
    };

    private sealed class SampleMatching : DuelsMatching
    {
        private readonly Func<PvpBattleConfiguration>? makeBattle;

        public SampleMatching(Func<PvpBattleConfiguration>? makeBattle, DuelsBattleSide side, (DuelsEnemy, DuelsBattleSide)[] joined)
            : base(DuelsBattleMode.Classic, side, trimLeadership: false) =>
            (this.makeBattle, Joined) = (makeBattle, joined);

        public override void Connect()
        {
            if (makeBattle is not null)
                Player.current.hostBehaviour.StartCoroutine(Find(makeBattle));
        }

        /// <summary>
        /// Ends at once, as there is no server whose answer to wait for. Because no duel id is
        /// passed to the base, IsTooLate stays false although _cancel is null.
        /// </summary>
        public override void Cancel() => Complete(DuelsMatchingState.Canceled);

        private System.Collections.IEnumerator Find(Func<PvpBattleConfiguration> makeBattle)
        {
            yield return new WaitSeconds(Seconds);
            // A cancel or Dispose during the delay has completed the search already. A battle made
            // after that could be left without an owner.
            if (!IsCompleted)
                Succeed(makeBattle());
        }
    }
}
