namespace Hexbanner.Server;

internal static class Leagues
{
    /// <summary>The index of the league for a rating.</summary>
    public static int IndexOf(GameServer server, int rating) =>
        Math.Max(0, server.Rules["vars"].Array("leagues")!.Count(league => league.Int("RatingMin") <= rating) - 1);
}
