namespace Hexbanner.Workbench;

/// <summary>The kinds of live battles: how many take part, and what the server says of them.</summary>
internal static class LiveModes
{
    /// <param name="Teams">The team of each seat.</param>
    /// <param name="People">So many seats have a device.</param>
    public sealed record Mode(string Name, int[] Teams, int People, string Rules = "{}");

    public static readonly Mode[] all =
    [
        new("duel", [0, 1], 2),
        new("rival", [0, 1], 1),
        new("friendly", [0, 1], 2, """{"clanDuel": true}"""),
        new("points", [0, 1], 2),
        new("patrol", [0, 1], 2),
    ];

    /// <summary>As the matching does it.</summary>
    public static PvpBattleConfiguration Configure(string mode, NetworkConnection connection, JValue session) => mode switch
    {
        "raid" => new RaidbossBattleConfiguration(connection, session),
        "help" => new HelpCampaignBattleConfiguration(connection, session),
        _ => PvpBattleConfiguration.CreateConfiguration(connection, session, 1, mode switch
        {
            "points" => EventType.OnlinePoints,
            "patrol" => EventType.Patrol,
            _ => EventType.Unknown,
        }),
    };
}
