namespace Hexbanner.Server;

/// <summary>The mode and the rules of a live battle.</summary>
/// <param name="Mode">The name of the mode, such as "duel" or "raid", by which results are counted.</param>
/// <param name="Session">Fields of the "session" message, in addition to the players and the seeds.</param>
/// <param name="Teams">The team of each seat.</param>
public sealed record Match(string Mode, JObject Session, params int[] Teams)
{
    /// <summary>One against one, with the usual rules.</summary>
    public static Match Duel(GameServer server, string mode = "duel") => new(mode, server.Rules["match"].Object("session")!, 0, 1);

    /// <summary>The first two against the others.</summary>
    public static Match Teams2x2(GameServer server, string mode) =>
        new(mode, ExtendRules(server.Rules["match"].Object("session")!, "teamDuel"), 0, 0, 1, 1)
        {
            ForSeat = static index => new()
            {
                ["allyIndex"] = index ^ 1,
                ["enemyIndex0"] = (index ^ 2) & 2,
                ["enemyIndex1"] = (index ^ 2) & 2 | 1,
            },
        };

    /// <summary>Two against a boss, which has the third seat.</summary>
    public static Match Raid(GameServer server, string mode) =>
        new(mode, ExtendRules(server.Rules["match"].Object("session")!), 0, 0, 1) { IsFinishedAlone = true };

    /// <summary>The same as a friendly battle among clan members, without rating or gold.</summary>
    public Match AsFriendly() => this with { Session = ExtendRules(Session, "clanDuel") };

    /// <summary>
    /// The rules for a battle that isn't a duel, with flags that are set to true. It has no influence on the cooldown of duels, and a
    /// player who leaves isn't threatened with one.
    /// </summary>
    private static JObject ExtendRules(JObject usual, params ReadOnlySpan<string> flags)
    {
        var rules = new JObject().AppendExtra(usual)!;
        rules.Remove("cooldown");
        foreach (var flag in flags)
            rules[flag] = true;
        return rules;
    }

    /// <summary>
    /// Whether a player who has lost the connection can still win: his device reports the result. Otherwise he has lost, unless the
    /// others have reported his victory.
    /// </summary>
    public bool IsFinishedAlone { get; init; }

    /// <summary>Fields of the "session" message that differ for each seat.</summary>
    public Func<int, JObject>? ForSeat { get; init; }
}
