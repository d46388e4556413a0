/*
 * Turns game events into calls of native plugins. Most public methods only build an event id or a
 * list of values; LogDesign, LogProgression and LogResource pass these to Report, which calls the
 * analytics plugin. ReportMilestone serves the attribution plugin and needs a token from the
 * server settings for each milestone. When either of the two can't deliver an event, it goes to
 * WriteToLog. Purchases and a few levels go to both plugins.
 */
namespace Hexbanner;

// Events for the analytics and attribution plugins. On devices without them no data is sent.
public sealed partial class PlatformExtrasManager
{
    private const string Analytics = "Analytics";
    private const string Attribution = "Attribution";

    public static void LogLaunchGame() => LogDesign("launchGame");
    public static void LogOpenFeedback() => LogDesign("feedback:Open");
    public static void LogPushFeedback() => LogDesign("feedback:Push");
    public static void LogStartDuel() => LogDesign("Duel:Start");
    public static void LogWinDuel() => LogDesign("Duel:Win");
    public static void LogWinDungeon(string campaign, string dungeon) => LogDesign($"dungeon:{campaign}_{dungeon}");

    public static void LogLevel(int level)
    {
        LogDesign($"level:{level}");
        // Only these levels are milestones as well: level 7 looks for a token named "level7",
        // while level 8 goes to analytics alone.
        if (level is 2 or 7 or 15)
            ReportMilestone($"level{level}");
    }

    public static void LogOffer(string id, string offerEvent) => LogDesign($"offer:{id}:{offerEvent}");

    /// <param name="amount">The amount of diamonds or gold that the product contains.</param>
    public static void LogPurchase(
        string amount, string contentType, string contentId, string orderId, double price, string currency)
    {
        // An event can't be logged before Facebook is initialized, so the purchase is skipped
        // there until then.
        if (GameConfig.reportPurchases && FacebookManager.current.isInitialized)
            FacebookManager.current.LogAppEvent("fb_mobile_purchase", new JObject
            {
                ["fb_num_items"] = amount,
                ["fb_content_type"] = contentType,
                ["fb_content_id"] = contentId,
                ["fb_currency"] = currency,
            });
        // Doesn't depend on reportPurchases, unlike the other two reports. The plugin gets the
        // values by position, after the token, so their order matters.
        ReportMilestone("purchase", price, currency, orderId);
        // Analytics takes the price as an integer in hundredths of the currency unit: 2.5 is sent
        // as 250.
        if (GameConfig.reportPurchases)
            Report("business", currency, (int)(price * 100), contentType, contentId, "unknown");
    }

    public static void LogJoinClan() => ReportMilestone("clan");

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

    /// <summary>Reports once per player that his total purchases have reached a threshold.</summary>
    private static void LogTotalPurchase(string band, int least, int total)
    {
        var player = Player.current;
        // ReportMilestone comes last because it sends the event. With a threshold of 10, a total
        // of 9 stops at the first test; a total of 12 is sent unless the player's flag is already
        // set. If sending fails, the flag stays unset and the next call tries again.
        if (total < least || player.variables.Bool("Report" + band) || !ReportMilestone(band))
            return;
        player.variables["Report" + band] = true;
        player.Save(false);
    }

    private static void LogDesign(string id) => Report("design", id);

    /// <summary>
    /// The status goes first, then the names from general to specific, such as "start", "battle",
    /// world, battle.
    /// </summary>
    private static void LogProgression(string status, params string[] names) => Report("progression", [status, .. names]);

    /// <summary>
    /// The flow is "source" for diamonds gained and "sink" for diamonds spent. An empty item id is
    /// replaced by the item type, so the plugin gets a name in that place too.
    /// </summary>
    private static void LogResource(string flow, string itemType, string itemId, int amount) =>
        Report("resource", flow, "Diamonds", amount, itemType, string.IsNullOrEmpty(itemId) ? itemType : itemId);

    private static void Report(string kind, params JValue?[] details)
    {
        if (!NativePluginManager.TryCall(Analytics, kind, out _, details))
            WriteToLog(Analytics, kind, details);
    }

    /// <summary>Logs the events that no plugin has received, in developer mode only.</summary>
    private static void WriteToLog(string receiver, string kind, JValue?[] details)
    {
        // The text is put together only after this test, so players outside developer mode don't
        // pay for it.
        if (Preferences.GetInt(GameConfig.DeveloperMode) != 0)
            Log.Info($"{receiver}: {string.Join(", ", [kind, .. details.Select(detail => detail.String())])}");
    }

    private static void StartAttribution()
    {
        // Without an "app" token in the server settings the attribution plugin isn't started.
        if (GameConfig.server.attributionTokens.String("app") is { } token)
            NativePluginManager.TryCall(Attribution, "start", out _, token, "production", "warning");
    }

    /// <summary>Reports a milestone to the attribution plugin, which identifies it by a token from the server settings.</summary>
    /// <returns>False without a token or a plugin.</returns>
    private static bool ReportMilestone(string milestone, params JValue?[] details)
    {
        // The token is looked up under the milestone's name and sent as the first argument. A
        // missing token skips the call, and both kinds of failure end in the same log entry.
        if (GameConfig.server.attributionTokens.String(milestone) is { } token
            && NativePluginManager.TryCall(Attribution, "trackEvent", out _, [token, .. details]))
            return true;
        WriteToLog(Attribution, milestone, details);
        return false;
    }
}
