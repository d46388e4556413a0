/*
 * Builds the two popups of the simulated battle in code and opens them with sample data. Each
 * Template method creates the controls and assigns them to the fields that the popup's logic uses,
 * so a field left out here would stay unset. The Example methods prepare a ground and a sample
 * game first, then spawn a popup and hand it its data.
 */
namespace Hexbanner;

public sealed partial class AutoBattlePopup
{
    [Template("Popups/AutoBattlePopup")]
    private static AutoBattlePopup Template() => Kit.Popup<AutoBattlePopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("AutoBattlePopup.Title"), 600, 480);
        Kit.Sprite(at, "daggers", 0, 146, size: 84, "Map");
        // The localized text must keep its placeholder, because OnConfigure formats it with the
        // chance.
        it._chanceText = Kit.Localized(at, "AutoBattlePopup.Chance", 0, 64, TextLook.Paper, size: 26, wrapWidth: 480);
        // Left empty, since OnConfigure writes the text.
        it.rewardText = Kit.Label(at, "", 0, -50, TextLook.PaperNote, size: 22, wrapWidth: 500);
        it._button = Kit.Button(at, "", 0, -170, 250, 64, ButtonLook.Main);
        // The button has no text of its own; the icon and the price in this group are its caption.
        var cost = Kit.Group(it._button.transform, "cost", 0, 3);
        var icon = Kit.Sprite(cost, "diamond", -24, 0, size: 38);
        var label = Kit.Label(cost, "0", 2, 0, TextLook.Button, size: 28, TextAnchor.MiddleLeft);
        it._cost = cost.gameObject.AddComponent<CostGroup>(group => (group.icon, group.label) = (icon, label));
        // OnTap spawns this one after the battle, so it has to be set along with the controls.
        it._rewardPopupPrototype = Prototype<AutoBattleRewardPopup>();
    });

    [Example("auto-battle")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // Two nearly equal armies, 40 against 38, at a price of 5 diamonds.
        Spawn(Prototype<AutoBattlePopup>()).battleConfig =
            new ArmyBattleConfiguration(1, BattleArmy.Parse("Footman:40"), BattleArmy.Parse("Footman:38"))
            {
                autoBattleCost = 5,
                nodeName = "1_4",
                eventName = "battle",
            };
    }
}

public sealed partial class AutoBattleRewardPopup
{
    [Template("Popups/AutoBattleRewardPopup")]
    private static AutoBattleRewardPopup Template() => Kit.Popup<AutoBattleRewardPopup>((it, at) =>
    {
        it.celebration = Kit.Celebration(at, 1500).At(0, 180);
        it.hero = Kit.Figure(at, 210).At(0, 80);
        // The window supplies the background, title and close button, while its content and
        // actions hold what is added below.
        var window = Kit.Window(at, "Common.Win", WindowStyle.Paper, width: 640, titleSize: 40).At(0, -70);
        it.backgroundSprite = window.back;
        it._title = window.title;
        it._closeButton = window.close;
        it.emblem = Kit.Icon(window.content, "medal", 96);
        it.lostText = Kit.Text(window.content, "AutoBattleRewardPopup.Lost", TextLook.Paper, 24, wrapWidth: 480);
        it.amounts = Kit.Node(Kit.Row(window.content, gap: 50));
        it._goldValue = AddAmount(it.amounts.transform, "coin");
        it._xpValue = AddAmount(it.amounts.transform, "xp");
        it._itemsContainer = Kit.Row(window.content, gap: 20);
        it._button = Kit.Button(window.actions, "BattleEnd.Onwards", ButtonLook.Main);
    });

    /// <summary>
    /// Puts an icon and an empty label side by side and returns only the label, so that the caller
    /// can keep it for the number.
    /// </summary>
    private static QvTextMesh AddAmount(Transform row, string icon)
    {
        var amount = Kit.Row(row, gap: 8);
        Kit.Icon(amount, icon, 46);
        return Kit.Text(amount, "", TextLook.PaperBold, 28);
    }

    /// <summary>
    /// A victory with gold, experience and one each of the first three item resources in the
    /// tables.
    /// </summary>
    [Example("auto-battle-won")]
    private static void ShowWon() => Show(new AutoBattleReward
    {
        victory = true,
        gold = 412,
        xp = 96,
        itemResources = [.. Tables.ItemResources[..3].Select(resource => new ItemResource { id = resource.Id, amount = 1 })],
    });

    /// <summary>
    /// The default reward has victory false, zero amounts and no item list, which makes it the lost
    /// case.
    /// </summary>
    [Example("auto-battle-lost")]
    private static void ShowLost() => Show(default);

    /// <summary>
    /// Shared by both examples, which differ only in the reward.
    /// </summary>
    private static void Show(AutoBattleReward reward)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<AutoBattleRewardPopup>()).reward = reward;
    }
}
