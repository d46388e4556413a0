namespace Hexbanner.Server;

/// <summary>What kind of battle a room is about.</summary>
/// <param name="Mode">For whoever counts results: "duel", "raid", ...</param>
/// <param name="Session">What the devices are told beside the players and the seeds.</param>
/// <param name="Teams">The team of each seat.</param>
public sealed record Match(string Mode, JObject Session, params int[] Teams)
{
    /// <summary>Each against the other, by the usual rules.</summary>
    public static Match Duel(GameServer server, string mode = "duel") => new(mode, server.Rules["match"].Object("session")!, 0, 1);
}
