/*
 * Finds a player's league from his rating. The server's list of leagues comes first: the rating
 * gives an index into it, and ReadLeague joins that entry with the row of the built-in table that
 * has the same id. Without a list, or with an id that the table doesn't know, the league comes
 * from the table by rating alone.
 */
namespace Hexbanner;

public static partial class PlayerExtensions
{
    private static JArray? Leagues(Player player) => player.cache.vars.raw.Array("leagues");

    private static Tables.LeagueInfo LeagueByTable(int rating) => Tables.Leagues[Tables.GetPlayerLeague(rating)];

    public static Tables.LeagueInfo GetLeague(this Player player) => player.GetLeague(player.cache.rating);

    /// <summary>The league in which the player would be with this rating.</summary>
    public static Tables.LeagueInfo GetLeague(this Player player, int rating) =>
        GetLeagueIndex(player, rating) is >= 0 and var index ? ReadLeague(player, index, rating) : LeagueByTable(rating);

    /// <summary>The league above the player's, or his own if it is the highest.</summary>
    public static Tables.LeagueInfo GetNextLeague(this Player player, out bool hasLeague)
    {
        var index = GetLeagueIndex(player);
        // An index of -1 means no list, so there is no next league to read from it.
        hasLeague = index >= 0 && index + 1 < Leagues(player).Count();
        return hasLeague ? ReadLeague(player, index + 1, player.cache.rating) : LeagueByTable(player.cache.rating);
    }

    /// <summary>-1 if the server has sent no leagues.</summary>
    public static int GetLeagueIndex(this Player player) => GetLeagueIndex(player, player.cache.rating);

    private static int GetLeagueIndex(Player player, int rating)
    {
        if (Leagues(player) is not { Count: > 0 } leagues)
            return -1;
        var index = 0;
        // Needs entries in ascending order of RatingMin, as it stops at the first one out of
        // reach. With minimums 0, 100 and 200, a rating of 150 stops at index 2 and gives 1; a
        // rating below the first minimum gives 0.
        while (index < leagues.Count && rating >= leagues[index].Int("RatingMin"))
            index++;
        return Math.Max(0, index - 1);
    }

    private static Tables.LeagueInfo ReadLeague(Player player, int index, int rating)
    {
        var entry = Leagues(player)![index];
        var id = entry.String("Id");
        var row = Array.FindIndex(Tables.Leagues, league => league.Id == id);
        if (string.IsNullOrEmpty(id) || row < 0)
            return LeagueByTable(rating);
        var league = Tables.Leagues[row];
        var lowest = entry.Int("RatingMin", -1);
        // The copy made by "with" leaves the shared table unchanged. A missing or negative
        // RatingMin keeps the table's value.
        return league with { Type = entry.Int("Type"), RatingMin = lowest < 0 ? league.RatingMin : lowest };
    }
}
