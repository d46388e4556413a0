namespace Hexbanner.Server;

/// <summary>What kind of battle a room is about.</summary>
/// <param name="Mode">For whoever counts results: "duel", "raid", ...</param>
/// <param name="Session">What the devices are told beside the players and the seeds.</param>
/// <param name="Teams">The team of each seat.</param>
public sealed record Match(string Mode, JObject Session, params int[] Teams)
{
    /// <summary>Each against the other, by the usual rules.</summary>
    public static Match Duel(GameServer server, string mode = "duel") => new(mode, server.Rules["match"].Object("session")!, 0, 1);

    /// <summary>The first two against the others.</summary>
    public static Match Teams2x2(GameServer server, string mode) =>
        new(mode, new JObject { ["teamDuel"] = true }.AppendExtra(server.Rules["match"].Object("session"))!, 0, 0, 1, 1)
        {
            ForSeat = static index => new()
            {
                ["allyIndex"] = index ^ 1,
                ["enemyIndex0"] = (index ^ 2) & 2,
                ["enemyIndex1"] = (index ^ 2) & 2 | 1,
            },
        };

    /// <summary>Two against a boss, which has the third seat.</summary>
    public static Match Raid(GameServer server, string mode) => new(mode, server.Rules["match"].Object("session")!, 0, 0, 1);

    /// <summary>The same among clan mates, for nothing but the fun.</summary>
    public Match AsFriendly() => this with { Session = new JObject { ["clanDuel"] = true }.AppendExtra(Session)! };

    /// <summary>What only the device of one seat is told.</summary>
    public Func<int, JObject>? ForSeat { get; init; }
}
