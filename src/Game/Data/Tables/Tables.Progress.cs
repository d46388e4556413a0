/*
 * Defines the player levels with their level-up screens, and the leagues by rating. Levels is
 * built once from the experience list, whose position gives the level, so inserting a number
 * shifts all later levels. Leagues is searched afresh at each call of GetPlayerLeague, so changed
 * ratings take effect at once.
 */
namespace Hexbanner;

public static partial class Tables
{
    /// <summary>The experience at which each player level ends, from level 0.</summary>
    private static readonly int[] levelExperience =
    [
        0, 5, 60, 140, 200, 400, 700, 1200, 2000, 3200, 5000, 7500, 11000, 16000, 24000, 36000, 55000, 80000,
        120000, 180000, 260000, 350000, 450000, 560000, 680000, 810000, 950000, 1100000, 1280000, 1500000,
        1750000, 2000000, 2250000, 2500000, 2760000, 3020000, 3270000, 3530000, 3800000, 4080000, 4370000,
        4670000, 4980000, 5300000, 5630000, 5970000, 6320000, 6680000, 7050000, 7430000, 7820000, 8220000,
        8630000, 9050000, 9480000, 9920000, 10370000, 10830000, 11300000, 11780000, 12270000,
    ];

    /// <summary>Indexed by player level; the last entry is the highest level.</summary>
    public static readonly LevelInfo[] Levels = [.. levelExperience.Select(Level)];

    /// <summary>
    /// Select passes the value first and its index second, which fixes the order of the parameters.
    /// Index 3 gets 140 experience and the recruitment message; since level 2 ends at 60, level 3
    /// takes 80. Levels from 8 on share the crafting message, and only level 2 sets skipCity.
    /// </summary>
    private static LevelInfo Level(int experience, int level) => level switch
    {
        < 2 => new(experience, null, null, false),
        2 => new(experience, "UnitAvailable", "GetUnit", true),
        3 => new(experience, "RecruitmentAvailable", "RecruitNewUnit", false),
        4 => new(experience, "SmithAvailable", "TryCraft", false),
        5 => new(experience, "SpellsAvailable", "BuySpells", false),
        6 => new(experience, "DuelsAvailable", "TryDuels", false),
        7 => new(experience, "ClansAndTasksAvailable", "TryTasks", false),
        _ => new(experience, "CraftingAvailable", "GetReward", false),
    };

    /// <summary>In ascending order of rating. The server can change the ratings and types.</summary>
    public static readonly LeagueInfo[] Leagues =
    [
        new("Start", 0, 1200, 1200, 1, 1, "arena_1", "league_1"),
        new("Stone", 100, 1500, 1500, 1, 2, "arena_2", "league_2"),
        new("Copper", 400, 1800, 1800, 2, 3, "arena_3", "league_3"),
        new("Bronze", 700, 2200, 2200, 3, 3, "arena_4", "league_4"),
        new("Silver", 1200, 2600, 2600, 3, 4, "arena_5", "league_5"),
        new("Gold", 1800, 3500, 3500, 4, 5, "arena_6", "league_6"),
        new("Platinum", 2400, 4000, 4000, 5, 6, "arena_7", "league_7"),
        new("Diamond", 3000, 5000, 5000, 7, 8, "arena_8", "league_8"),
    ];

    /// <summary>The index of the league for a rating; 0 for lower ratings.</summary>
    public static int GetPlayerLeague(int playerRating)
    {
        var league = 0;
        // Climbs while the next league's minimum is reached, so the ratings must stay ascending
        // even after a change. A rating of 1500 passes 1200 but not 1800 and gives 4, Silver. The
        // length check comes first and ends the climb at the last league.
        while (league + 1 < Leagues.Length && playerRating >= Leagues[league + 1].RatingMin)
            league++;
        return league;
    }
}
