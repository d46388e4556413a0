namespace Hexbanner.Server;

/// <summary>The stars that a player has earned since his last save. His game sends the total, so a repeated save brings none.</summary>
internal static class EarnedStars
{
    /// <summary>More than the tasks give in the five days that a game can be played without the server.</summary>
    private const int MaxPerSave = 500;

    public static int Count(JObject before, JObject after) =>
        (int)Math.Clamp(after.Double("starsEarned") - before.Double("starsEarned"), 0, MaxPerSave);
}
