namespace Hexbanner.Workbench;

/// <summary>The modes of live battles: their participants and the rules that the server sends.</summary>
internal static class LiveModes
{
    /// <param name="Seats">P for a person with a device, R for a rival, B for a boss.</param>
    /// <param name="Rules">JSON that the match message has in addition to the usual rules.</param>
    public sealed record Mode(string Name, string Seats, int[] Teams, string Rules = "{}")
    {
        public int people => Seats.Count(seat => seat == 'P');
    }

    private const string Reward = """{"reward": {"params": {"escapeRound": 3}, "resources": {"iron": {"weight": 1}}}}""";

    private const string Help =
        """{"host": true, "campaignParams": {"campaign": "c1", "battle": "1", "sc": "arena_4", "nodeName": "1", "eventName": "Battle"}}""";

    public static readonly Mode[] all =
    [
        new("duel", "PP", [0, 1]),
        new("rival", "PR", [0, 1]),
        new("arena", "PP", [0, 1]),
        new("hunt", "PR", [0, 1]),
        new("friendly", "PP", [0, 1], """{"clanDuel": true}"""),
        new("points", "PP", [0, 1]),
        new("patrol", "PP", [0, 1]),
        new("team", "PPPP", [0, 0, 1, 1], """{"teamDuel": true}"""),
        new("team-rivals", "PRPR", [0, 0, 1, 1], """{"teamDuel": true}"""),
        new("clan-team", "PPPP", [0, 0, 1, 1], """{"teamDuel": true, "clanDuel": true}"""),
        new("raid", "PPB", [0, 0, 1], Reward),
        new("raid-rival", "PRB", [0, 0, 1], Reward),
        new("help", "PPB", [0, 0, 1], Help),
    ];

    /// <summary>Creates the same configuration as the matching popup does.</summary>
    public static PvpBattleConfiguration Configure(string mode, NetworkConnection connection, JValue session) => mode switch
    {
        "raid" or "raid-rival" => RaidbossBattleConfiguration.CreateConfiguration(connection, session),
        "help" => HelpCampaignBattleConfiguration.CreateConfiguration(connection, session),
        _ => PvpBattleConfiguration.CreateConfiguration(connection, session, 1, mode switch
        {
            "points" => EventType.OnlinePoints,
            "patrol" => EventType.Patrol,
            _ => EventType.Unknown,
        }),
    };
}
