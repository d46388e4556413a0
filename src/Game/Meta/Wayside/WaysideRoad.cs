namespace Hexbanner;

/// <summary>Who is met in a land, in this order.</summary>
public enum WaysideRank { Scouts, Band, Chief }

/// <summary>Ten lands with three battles each, and then the same from the start. Only victories lead on.</summary>
internal static class WaysideRoad
{
    private const string VictoriesKey = "waysideVictories";
    private const string StreakKey = "waysideStreak";
    private const int Ranks = 3;

    public sealed record Land(CreatureFaction people, string arena, string backdrop);

    public static readonly Land[] lands =
    [
        new(CreatureFaction.Rogues, "arena_1", "farm"),
        new(CreatureFaction.Pirates, "battle", "meadow"),
        new(CreatureFaction.Orcs, "arena_3", "steppe"),
        new(CreatureFaction.Northern, "arena_5", "snow"),
        new(CreatureFaction.Undead, "arena_2", "ruins"),
        new(CreatureFaction.Knights, "arena_6", "courtyard"),
        new(CreatureFaction.Elves, "arena_4", "forest"),
        new(CreatureFaction.Academy, "arena_7", "academy"),
        new(CreatureFaction.Dwarf, "arena_8", "colosseum"),
        new(CreatureFaction.Demons, "arena_raidboss", "throne"),
    ];

    private static JObject kept => Player.current.variables;

    public static int victories => Math.Max(0, kept.Int(VictoriesKey));

    /// <summary>The last victories in a row; or the last defeats, below 0.</summary>
    public static int streak => kept.Int(StreakKey);

    public static Land land => lands[victories / Ranks % lands.Length];

    public static WaysideRank rank => (WaysideRank)(victories % Ranks);

    public static void Note(bool win) => (kept[VictoriesKey], kept[StreakKey]) =
        win ? (victories + 1, Math.Max(0, streak) + 1) : (victories, Math.Min(0, streak) - 1);
}
