/*
 * Leads a new player through market, smithy and library with simulated touches, and writes what is
 * on the screen to a text file along the way. Tap sends the touches, TapOk confirms a popup,
 * TapResults empties a chest, and Say and Describe produce the report. The order in Explore is
 * that in which the guided steps show their popups, so each wait relies on the tap before it.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class GuidedStepsTests : OnlineTest
{
    public GuidedStepsTests() => GameConfig.isConfigured = true;

    /// <summary>
    /// The flag is static and would otherwise stay on for the tests that follow.
    /// </summary>
    public override void Dispose()
    {
        GameConfig.isConfigured = false;
        base.Dispose();
    }

    /// <summary>
    /// Touches the component where its camera draws it, so the input system has to find the button
    /// itself. The pauses let the game see press and release as separate events.
    /// </summary>
    private static void Tap(Component shown)
    {
        var pixel = QvGraphicsCore.FindCameraFor(shown.gameObject)!.WorldToScreen(shown.transform.position);
        InputFeed.TouchDown(1, pixel);
        Run(3);
        InputFeed.TouchUp(1, pixel);
        Run(3);
    }

    private static readonly System.Text.StringBuilder text = new();
    /// <summary>
    /// Writes the whole text each time, so the report up to a failed step is kept. The folder must
    /// exist, since WriteAllText doesn't create it.
    /// </summary>
    private static void Say(string s) { text.AppendLine(s); File.WriteAllText("/tmp/city/explore.txt", text.ToString()); }

    private static string Describe() => string.Join(" | ", EngineObject.FindObjectsOfType<PopupBase>().Select(p =>
        p.GetType().Name + (p is AlertPopup a ? ":" + a.message : "")));

    private static void TapOk<T>() where T : Popup
    {
        var popup = WaitFor<T>();
        Tap(popup.GetComponentsInChildren<QvButtonBase>().Find(button => button.TriggerOnCancel)!);
        Assert.True(HeadlessHost.RunUntil(() => popup == null), typeof(T).Name);
    }

    [Fact]
    public void Explore()
    {
        Begin();
        Configure();
        // Raises the total to 5 above the threshold of level 5, whose row has index 4. With 20
        // points and a threshold of 100 this adds 85.
        player.AddXP(Tables.Levels[4].XP - player.xp + 5);
        Scenes.Load("main");
        TapOk<LevelUpPopup>();
        TapOk<LevelUpPopup>();
        WaitFor<Shop2Popup>();
        TapOk<AlertPopup>();
        var market = WaitFor<Shop2Popup>();
        Say(Describe() + " count " + player.chestFree.count + " locked " + CityScreen.current!.controlsLocked);
        Tap(market.GetComponentInChildren<Shop2ChestFree>()!.card.button);
        RunSeconds(2);
        Say(Describe() + " count " + player.chestFree.count);
        TapResults();
        Say(Describe());
        Tap(market.closeButton);
        TapOk<LevelUpPopup>();
        WaitFor<CraftItemsPopup>();
        TapOk<AlertPopup>();
        var smithy = WaitFor<CraftItemsPopup>();
        RunSeconds(1);
        Say(string.Join("\n", smithy.GetComponentsInChildren<CraftItemsPopupItem>().Select(i => i.recipe.name + " min " + i.recipe.minLevel + " btn " + i.craftButton.gameObject.activeSelf + " " + string.Join(",", i.GetComponentsInChildren<CraftItemsPopupResourceButton>().Select(b => b.tile.title)) + " cost " + i.recipe.cost)));
        // Leaves out resources the player doesn't have. The colon in the suffix matters: "wood:10"
        // stays, "wood:0" goes.
        Say(string.Join(",", Tables.ItemResources.Select(r => r.Id + ":" + player.GetItemResource(r.Id)).Where(t => !t.EndsWith(":0"))) + " gold " + player.gold + " diamonds " + player.diamonds);
        Tap(smithy.okButton);
        TapOk<LevelUpPopup>();
        WaitFor<SpellsLibraryPopup>();
        TapOk<AlertPopup>();
        var library = WaitFor<SpellsLibraryPopup>();
        Say(Describe() + " scrolls " + player.scrollFree.count);
        Tap(library.GetComponentInChildren<LibraryScrollFree>()!.applyButton);
        RunSeconds(2);
        Say(Describe() + " scrolls " + player.scrollFree.count);
    }

    private static void TapResults()
    {
        var results = WaitFor<Shop2ChestResultPopup>();
        // Taps the closed slots first and then the button. After ten taps it gives up without
        // failing.
        for (var i = 0; i < 10 && results != null; i++)
        {
            Tap(results.slots.gameObject.GetComponentsInChildren<QvButtonBase>().Find(slot => slot.IsEnabled) ?? results.button);
            RunSeconds(1);
        }
    }
}
