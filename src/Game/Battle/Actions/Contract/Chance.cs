namespace Hexbanner;

internal static class Chance
{
    /// <summary>
    /// Draws only when the outcome is open: both sides of a duel must take the same numbers from the source.
    /// </summary>
    public static bool Strikes(float probability) =>
        probability > 0 && (probability >= 1 || BattleScene.current.random.value < probability);

    /// <summary>The same for a chance in percent, which lets a draw at the border succeed.</summary>
    public static bool Succeeds(int percent) =>
        percent >= 100 || (percent >= 1 && BattleScene.current.random.value * 100 <= percent);
}
