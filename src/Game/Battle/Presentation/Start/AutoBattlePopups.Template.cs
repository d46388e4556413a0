namespace Hexbanner;

public sealed partial class AutoBattlePopup
{
    [Template("Popups/AutoBattlePopup")]
    private static AutoBattlePopup Template() => Kit.Popup<AutoBattlePopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("AutoBattlePopup.Title"), 560, 360);
        Kit.Picture(at, "daggers", 0, 86, 84, "Map");
        it._chanceText = Kit.Localized(at, "AutoBattlePopup.Chance", 0, 0, TextLook.Paper, 26, wrapWidth: 460);
        it._button = Kit.Button(at, "", 0, -110, 250, 64, ButtonLook.Main);
        var cost = Kit.Group(it._button.transform, "cost", 0, 3);
        var icon = Kit.Picture(cost, "diamond", -24, 0, 38);
        var label = Kit.Label(cost, "0", 2, 0, TextLook.Button, 28, TextAnchor.MiddleLeft);
        it._cost = cost.gameObject.AddComponent<CostGroup>(group => (group.icon, group.label) = (icon, label));
        it._rewardPopupPrototype = Prototype<AutoBattleRewardPopup>();
    });

    [Example("auto-battle")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<AutoBattlePopup>()).battleConfig =
            new ArmyBattleConfiguration(1, BattleArmy.Parse("Footman:40"), BattleArmy.Parse("Footman:38")) { autoBattleCost = 5 };
    }
}

public sealed partial class AutoBattleRewardPopup
{
    [Template("Popups/AutoBattleRewardPopup")]
    private static AutoBattleRewardPopup Template() => Kit.Popup<AutoBattleRewardPopup>((it, at) =>
    {
        it.celebration = Kit.Celebration(at, 1500).At(0, 180);
        it.hero = Kit.Figure(at, 210).At(0, 80);
        at = Kit.Group(at, "window", 0, -70);
        it.backgroundSprite = Kit.Panel(at, 0, 0, 640, 420);
        it._title = Kit.Ribbon(at, "", 0, 210, 40);
        it._closeButton = Kit.CloseButton(at, 314, 202);
        (it._victoryBlock, it._defeatBlock) = (Emblem(at, "medal"), Emblem(at, "skull"));
        it._goldValue = AddAmount(at, "coin", -120);
        it._xpValue = AddAmount(at, "xp", 70);
        it._itemsContainer = Kit.Group(at, "items", 0, -58);
        (it._itemsSpacing, it._itemsSpriteBundle) = (84, QvSpriteBundle.Load("ItemResources")!);
        it._button = Kit.Button(at, Localization.GetMessage("BattleEnd.Onwards"), 0, -150, 260, 68, ButtonLook.Main);
    });

    private static GameObject Emblem(Transform at, string sign)
    {
        var block = Kit.Group(at, sign, 0, 98).gameObject;
        Kit.Picture(block.transform, sign, 0, 0, 92);
        block.SetActive(false);
        return block;
    }

    private static QvTextMesh AddAmount(Transform at, string icon, float x)
    {
        Kit.Picture(at, icon, x, 20, 46);
        return Kit.Label(at, "", x + 32, 20, TextLook.PaperBold, 28, TextAnchor.MiddleLeft);
    }

    [Example("auto-battle-won")]
    private static void ShowWon() => Show(new AutoBattleReward
    {
        victory = true,
        gold = 412,
        xp = 96,
        itemResources = [.. Tables.ItemResources[..3].Select(resource => new ItemResource { id = resource.Id, amount = 1 })],
    });

    [Example("auto-battle-lost")]
    private static void ShowLost() => Show(default);

    private static void Show(AutoBattleReward reward)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<AutoBattleRewardPopup>()).reward = reward;
    }
}
