namespace Hexbanner;

// What is counted of a game, for devices with an analytics plugin.
public sealed partial class PlatformExtrasManager
{
    private const string Analytics = "Analytics";

    public static void LogLaunchGame() => LogDesign("launchGame");
    public static void LogOpenFeedback() => LogDesign("feedback:Open");
    public static void LogPushFeedback() => LogDesign("feedback:Push");
    public static void LogStartDuel() => LogDesign("Duel:Start");
    public static void LogWinDuel() => LogDesign("Duel:Win");
    public static void LogWinDungeon(string campaign, string dungeon) => LogDesign($"dungeon:{campaign}_{dungeon}");
    public static void LogLevel(int level) => LogDesign($"level:{level}");
    public static void LogOffer(string id, string offerEvent) => LogDesign($"offer:{id}:{offerEvent}");

    /// <param name="amount">What the product gives.</param>
    public static void LogPurchase(
        string amount, string contentType, string contentId, string orderId, double price, string currency) =>
        NativePluginManager.TryCall(Analytics, "purchase", out _, amount, contentType, contentId, orderId, price, currency);

    public static void LogUseSpell(string typeBattle, string typeLevel, string nameSpell) =>
        LogDesign($"spell:{typeBattle}:{typeLevel}:{nameSpell}");

    public static void LogUseUnits(string typeBattle, string typeLevel, string nameUnit) =>
        LogDesign($"unit:{typeBattle}:{typeLevel}:{nameUnit}");

    public static void LogStartBattle(string world, string battle) => LogProgression("start", "battle", world, battle);
    public static void LogWinBattle(string world, string battle) => LogProgression("complete", "battle", world, battle);
    public static void LogLoseBattle(string world, string battle) => LogProgression("fail", "battle", world, battle);
    public static void LogStartTutorial(string name) => LogProgression("start", "tutorial", name);
    public static void LogSuccessfulTutorial(string name) => LogProgression("complete", "tutorial", name);

    public static void LogAddDiamonds(string itemType, string itemId, int amount) =>
        LogResource("source", itemType, itemId, amount);

    public static void LogSpendDiamonds(string itemType, string itemId, int amount) =>
        LogResource("sink", itemType, itemId, amount);

    private static void LogDesign(string id) => NativePluginManager.TryCall(Analytics, "design", out _, id);

    private static void LogProgression(string status, params string[] names) =>
        NativePluginManager.TryCall(Analytics, "progression", out _, [status, .. names]);

    private static void LogResource(string flow, string itemType, string itemId, int amount) => NativePluginManager.TryCall(
        Analytics, "resource", out _, flow, "Diamonds", amount, itemType, string.IsNullOrEmpty(itemId) ? itemType : itemId);
}
