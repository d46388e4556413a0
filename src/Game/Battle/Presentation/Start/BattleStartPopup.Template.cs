namespace Hexbanner;

public partial class BattleStartPopup
{
    protected const float Width = 960;
    private const float Side = 229;

    [Template("Popups/BattleStartPopup")]
    private static BattleStartPopup Template() => Kit.Popup<BattleStartPopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("BattleStartPopup.Title"), Width, 560);
        AddArmies(it, at, 90);
        AddLoot(it, at, -78, 70);
        it.refillText = Kit.Localized(at, "BattleStartPopup.Hint", 0, -146, TextLook.PaperNote, 21, wrapWidth: Width - 80);
        it.autoButton = Kit.Button(at, Localization.GetMessage("BattleStartPopup.Auto"), -320, -216, 230, 60, ButtonLook.Info);
        it.clanBattleButton = Kit.Button(
            at, Localization.GetMessage("BattleStartPopup.Clan"), -70, -216, 230, 60, ButtonLook.Plain);
        it.startButton = Kit.Button(at, Localization.GetMessage("BattleStartPopup.Fight"), 300, -216, 270, 68, ButtonLook.Main);
    });

    /// <summary>Both panels, and the popups that they lead to.</summary>
    protected static void AddArmies(BattleStartPopup it, Transform at, float y)
    {
        it.playerPanel = Kit.Group(at, "own", -Side, y);
        it.enemyPanel = Kit.Group(at, "enemies", Side, y);
        (it.panel5Prototype, it.panel7Prototype) = (Templates.Of(PanelOf5), Templates.Of(PanelOf7));
        (it.playerUnitPrototype, it.enemyUnitPrototype) = (Templates.Of(OwnUnit), Templates.Of(EnemyUnit));
        it.autoBattlePopupPrototype = Prototype<AutoBattlePopup>();
        it.armySelectPopupPrototype = Prototype<ArmySelectPopup>();
        it.shopPopupPrototype = Prototype<Shop2Popup>();
    }

    protected static void AddLoot(BattleStartPopup it, Transform at, float y, float height)
    {
        Kit.Inset(at, 0, y, Width - 60, height);
        it.lootLabel = Kit.Localized(
            at, "BattleStartPopup.Loot", -Width / 2 + 54, y, TextLook.PaperBold, 24, TextAnchor.MiddleLeft);
        it.lootDesign = Kit.Picture(at, "chest_random_average", 0, y, 56);
        it.lootIcons = Kit.Group(at, "loot", Width / 2 - 50, y);
        (it.lootIconsBundle, it.lootIconsSpacing) = (QvSpriteBundle.Load("ItemResources")!, 8);
    }

    private static BattleStartPanel PanelOf5() => MakePanel(5, 1);

    private static BattleStartPanel PanelOf7() => MakePanel(7, 0.72f);

    private static BattleStartPanel MakePanel(int slots, float scale)
    {
        var at = new GameObject("BattleStartPanel").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<BattleStartPanel>(it =>
        {
            it.opacityController = node;
            Kit.Sheet(at, 0, 10, 444, 200);
            it.unitsContainer = Kit.Group(at, "units", 0, 44);
            // In the order in which they will stand on the field: the first in the middle.
            for (var i = 0; i < slots; i++)
                Kit.Group(it.unitsContainer, "slot", (Array.IndexOf(Tables.UnitPlacement[slots - 1], i) - slots / 2) * 85 * scale)
                    .localScale = new Vector3(scale, scale, 1);
            AddPages(it, at);
            it.enemySprite = Kit.Picture(at, "raid_normal", 0, -48, 60, "Duels");
            AddFury(it, at);
        });
    }

    private static void AddPages(BattleStartPanel it, Transform at)
    {
        it.presetPageSprite = Kit.Stretched(at, "pill", -96, -48, 60, 36);
        it.presetPage = Kit.Label(at, "", -96, -48, TextLook.Button, 22);
        it.leftButton = Kit.PictureButton(at, "page_left", -160, -48, 56);
        it.rightButton = Kit.PictureButton(at, "page_right", -32, -48, 56);
        it.leftButtonSprite = it.leftButton.GetComponent<QvSprite>();
        it.rightButtonSprite = it.rightButton.GetComponent<QvSprite>();
        it.equipPresetButton = Kit.Button(at, "", 120, -48, 120, 50, ButtonLook.Plain, "shield");
        it.equipPresetLabel = Kit.Label(it.equipPresetButton.transform, "", 26, 3, TextLook.Button, 22);
    }

    private static void AddFury(BattleStartPanel it, Transform at)
    {
        var fury = Kit.Group(at, "fury", -30, -48);
        Kit.Picture(fury, "raid_hard", -44, 0, 60, "Duels");
        it.furyPercentLabel = Kit.Label(fury, "", 0, 0, TextLook.PaperBold, 26, TextAnchor.MiddleLeft);
        it.furyTimerLabel = Kit.Label(fury, "", 74, 0, TextLook.PaperNote, 20, TextAnchor.MiddleLeft);
        it.furyConfig = fury.gameObject;
        fury.gameObject.SetActive(false);
        it.furyHelpButtonSprite = Kit.Picture(at, "icon_glass", 150, -48, 34);
        it.furyHelpButtonSprite.startOpacity = 0;
        it.furyHelpButton = Kit.Button<QvSpriteButton>(it.furyHelpButtonSprite, out _);
    }

    private static BattleStartUnit EnemyUnit() => MakeUnit<BattleStartUnit>("portrait_red");

    private static BattleStartUnitPlayer OwnUnit() => OwnUnit<BattleStartUnitPlayer>();

    protected static T OwnUnit<T>() where T : BattleStartUnitPlayer, new()
    {
        var unit = MakeUnit<T>("portrait_blue");
        var content = unit.icon.transform.parent!;
        unit.shadeSprite = Kit.Stretched(content, "pill", 0, -32, 76, 24);
        unit.countLabel = Kit.Label(content, "", 0, -32, TextLook.Button, 17);
        return unit;
    }

    private static T MakeUnit<T>(string frame) where T : BattleStartUnit, new()
    {
        var at = new GameObject(typeof(T).Name).transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<T>(it =>
        {
            it.opacityController = node;
            it.button = Kit.Button<QvSpriteButton>(Kit.Picture(at, frame, 0, 0, 84), out var content);
            it.icon = Kit.Picture(content, "", 0, 0, 0, "Creatures");
            it.icon.startScale = new Vector2(0.73f);
        });
    }

    [Example("battle-start")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<BattleStartPopup>()).battleConfig = new PracticeBattle();
    }
}
