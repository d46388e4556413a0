/*
 * Keeps the outcome of a battle in static fields, which BattleScene, its scripts and the battle's
 * mode share. BattleScene.Win resets them, sets win and winMode, has the rest configured, and then
 * settles, pays and reports the amounts.
 */
namespace Hexbanner;

public enum BattleWinMode { None, Normal, Surrender, CancelBattle }

/// <summary>The result of the last battle.</summary>
public static class BattleResult
{
    /// <summary>The result was filled in.</summary>
    public static bool isConfigured;

    public static bool win;
    public static BattleWinMode winMode;
    public static int goldPlus;
    public static int goldMinus;
    public static int xp;
    public static List<ItemResource>? itemResources;
    public static int? ratingDelta;
    public static int? prestigeDelta;
    public static int? huntPointsDelta;
    public static BattleEndPopup? battleEndPopupPrototype;
    public static bool isPvpBattle;

    static BattleResult() => World.onReset += Reset;

    /// <summary>
    /// Never negative: 50 won and 80 deducted give 0.
    /// </summary>
    public static int gold => Math.Max(0, goldPlus - goldMinus);

    public static void Reset()
    {
        // BattleScene.Win applies the default configuration only while this is false.
        isConfigured = false;
        win = false;
        winMode = BattleWinMode.None;
        goldPlus = 0;
        goldMinus = 0;
        xp = 0;
        itemResources = null;
        ratingDelta = null;
        prestigeDelta = null;
        huntPointsDelta = null;
        battleEndPopupPrototype = null;
        isPvpBattle = false;
    }
}
