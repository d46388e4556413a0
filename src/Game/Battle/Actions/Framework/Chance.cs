namespace Hexbanner;

internal static class Chance
{
    /// <summary>
    /// Takes a random number only when the outcome is open: both devices of a duel must consume the same sequence.
    /// </summary>
    public static bool Roll(float probability) =>
        probability > 0 && (probability >= 1 || BattleScene.current.random.value < probability);

    /// <summary>The same for a chance in percent. A random number equal to the chance succeeds.</summary>
    public static bool RollPercent(int percent) =>
        percent >= 100 || (percent >= 1 && BattleScene.current.random.value * 100 <= percent);
}
