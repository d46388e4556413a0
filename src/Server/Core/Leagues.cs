namespace Hexbanner.Server;

internal static class Leagues
{
    /// <summary>The league of a rating, from 0.</summary>
    public static int IndexOf(GameServer server, int rating) =>
        Math.Max(0, server.Rules["vars"].Array("leagues")!.Count(league => league.Int("RatingMin") <= rating) - 1);
}
