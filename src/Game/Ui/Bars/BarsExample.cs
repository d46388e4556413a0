/*
 * Shows the bars together on one panel with sample values. The player's balances are set before
 * the bars are built, because the bars read them from Player.current, while the price and the
 * countdown get their values directly.
 */
namespace Hexbanner;

/// <summary>The small bars for balances, prices and countdowns.</summary>
internal static class BarsExample
{
    [Example("bars")]
    private static void Show()
    {
        ExampleGround.Show();
        var player = Player.current;
        player.gold = 1_234_567;
        player.diamonds = 89;
        player.xp = 30;
        player.level = 2;
        // Lies between the 100 and 500 of blessLevels, so the bar shows progress within a level.
        player.cache.blessPoints = 420;
        player.cache.vars.raw = new JObject { ["blessLevels"] = new JArray { 0, 100, 500, 2000 } };
        var at = new GameObject("bars").transform;
        Kit.Panel(at, 0, 0, 560, 330);
        Kit.GoldBar(at, -130, 90, 200);
        Kit.DiamondsBar(at, 130, 90, 180);
        Kit.ExperienceBar(at, -120, 10);
        Kit.BlessBar(at, 150, 10);
        Kit.Cost(at, -130, -70, TextLook.PaperBold).Set(new GameCost(GameCurrency.Diamonds, 350));
        Kit.Timer(at, 130, -70, TextLook.PaperBold).Set(8040);
    }
}
