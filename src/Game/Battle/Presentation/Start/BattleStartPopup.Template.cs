/*
 * Builds the popup's object tree in code and fills the fields that its logic uses later. Template
 * first calls AddWindow, which makes the window, the armies and the loot row, and returns the body
 * on which the text and buttons are then placed. Army panels and unit slots aren't placed here:
 * MakePanel and MakeUnit build prototypes that the popup keeps in fields. The Show methods open
 * the popup with a practice battle as examples.
 */
namespace Hexbanner;

public partial class BattleStartPopup
{
    protected const float Width = 960;
    /// <summary>
    /// The ground of a panel is 444 wide, so panels at -229 and 229 leave a gap of 14 between them
    /// and 29 to each edge of the window.
    /// </summary>
    private const float Side = 229;

    [Template("Popups/BattleStartPopup")]
    private static BattleStartPopup Template() => Kit.Popup<BattleStartPopup>((it, at) =>
    {
        var body = AddWindow(it, at, "BattleStartPopup.Title");
        it.refillText = Kit.Localized(body, "BattleStartPopup.Hint", 0, -140, TextLook.PaperNote, size: 21, wrapWidth: Width - 80);
        // OnConfigure tests this button and the clan button for null, but uses closeButton and
        // startButton without a test, so a template must set those two.
        it.autoButton = Kit.Button(body, Localization.GetMessage("BattleStartPopup.Auto"), -70, -216, 230, 60, ButtonLook.Info);
        it.clanBattleButton = Kit.Button(
            body, Localization.GetMessage("BattleStartPopup.Clan"), -320, -216, 230, 60, ButtonLook.Plain);
        it.startButton = Kit.Button(
            body, Localization.GetMessage("BattleStartPopup.Fight"), 300, -216, 280, 72, ButtonLook.Main, "icon_battle");
    });

    /// <summary>The window with both armies and the possible rewards. The space below -110 is free for buttons.</summary>
    private static Transform AddWindow(BattleStartPopup it, Transform at, string titleKey)
    {
        it.closeButton = Kit.Window(at, titleKey, WindowStyle.Paper, Width, height: 640).close;
        var body = Kit.Group(at, "body", 0, -40);
        AddArmies(it, body, 90);
        // The row is 72 high around -70, so it ends at -106, just above the space for the hint and
        // the buttons.
        AddLoot(it, body, -70, 72);
        return body;
    }

    /// <summary>Both army panels, and the popups that they open.</summary>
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
        it.lootGround = Kit.Inset(at, 0, y, Width - 60, height);
        it.lootLabel = Kit.Localized(
            at, "BattleStartPopup.Loot", -Width / 2 + 54, y, TextLook.PaperBold, size: 24, TextAnchor.MiddleLeft);
        it.lootDesign = Kit.Sprite(at, "chest_random_average", 0, y, size: 56);
        it.lootIcons = Kit.Group(at, "loot", Width / 2 - 50, y);
        it.lootIconsBundle = QvSpriteBundle.Load("ItemResources")!;
        it.lootIconsSpacing = 8;
    }

    private static BattleStartPanel PanelOf5() => MakePanel(5, 3, 1);

    /// <summary>
    /// At a scale of 0.74, four slots take 4 × 88 × 0.74, about 260, which is nearly the width of
    /// three slots at full size, 3 × 88 = 264.
    /// </summary>
    private static BattleStartPanel PanelOf7() => MakePanel(7, 4, 0.74f);

    /// <summary>The leader stands on the battlefield, with the army in two rows in front of him.</summary>
    private static BattleStartPanel MakePanel(int slots, int slotsInLine, float scale)
    {
        const float Step = 88;
        var at = new GameObject("BattleStartPanel").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<BattleStartPanel>(it =>
        {
            it.opacityController = node;
            it.ground = Kit.Landscape(at, 444, 280).At(0, 50);
            it.leader = Kit.Figure(at, 196, widest: 160).At(-140, -74);
            it.besideLeader = Kit.Group(at, "army", 76);
            it.unitsContainer = Kit.Group(it.besideLeader, "units", 0, 80);
            it.slotStep = Step * scale;
            // In the same order as on the field: the first slot is in the middle.
            for (var i = 0; i < slots; i++)
            {
                // The table lists slot numbers by place, so IndexOf turns it round and gives the
                // place of slot i. The row must hold all numbers from 0 to slots - 1, because a
                // missing one would give -1. The groups are added by slot number, so child i is
                // slot i.
                var place = Array.IndexOf(Tables.UnitPlacement[slots - 1], i);
                var (line, inLine) = (place / slotsInLine, Math.Min(slotsInLine, slots - place / slotsInLine * slotsInLine));
                Kit.Group(it.unitsContainer, "slot",
                    (place % slotsInLine - (inLine - 1) / 2f) * it.slotStep, (0.5f - line) * it.slotStep)
                    .localScale = new Vector3(scale, scale, 1);
            }
            // The page controls, the enemy sprite and the fury group share the strip near y = -50
            // and would overlap, so they can't all be visible in one panel.
            AddPages(it, it.besideLeader);
            it.enemySprite = Kit.Sprite(it.besideLeader, "raid_normal", 0, -48, size: 60, "Duels");
            AddFury(it, it.besideLeader);
        });
    }

    private static void AddPages(BattleStartPanel it, Transform at)
    {
        const float Y = -50;
        it.leftButton = Kit.PictureButton(at, "page_left", -106, Y, 56);
        it.presetPageSprite = Kit.Stretched(at, "pill", -53, Y, 54, 36);
        it.presetPage = Kit.Label(at, "", -53, Y, TextLook.Button, size: 22);
        it.rightButton = Kit.PictureButton(at, "page_right", 0, Y, 56);
        it.leftButtonSprite = it.leftButton.GetComponent<QvSprite>();
        it.rightButtonSprite = it.rightButton.GetComponent<QvSprite>();
        it.equipPresetButton = Kit.Button(at, "", 84, Y, 100, 50, ButtonLook.Plain, "shield");
        it.equipPresetLabel = Kit.Label(it.equipPresetButton.transform, "", 24, 3, TextLook.Button, size: 22);
    }

    private static void AddFury(BattleStartPanel it, Transform at)
    {
        var fury = Kit.Group(at, "fury", -50, -48);
        Kit.Sprite(fury, "raid_hard", -44, 0, size: 60, "Duels");
        it.furyPercentLabel = Kit.Label(fury, "", 0, 0, TextLook.Button, size: 26, TextAnchor.MiddleLeft);
        it.furyTimerLabel = Kit.Label(fury, "", 74, 0, TextLook.Button, size: 20, TextAnchor.MiddleLeft);
        it.furyConfig = fury.gameObject;
        fury.gameObject.SetActive(false);
        // This sprite hangs beside the fury group, not in it, so deactivating the group doesn't
        // hide it; its own opacity of 0 does.
        it.furyHelpButtonSprite = Kit.Sprite(at, "button_hint", 112, -48, size: 46);
        it.furyHelpButtonSprite.startOpacity = 0;
        it.furyHelpButton = Kit.Button<QvSpriteButton>(it.furyHelpButtonSprite, out _);
    }

    private static BattleStartUnit EnemyUnit() => MakeUnit<BattleStartUnit>("portrait_red");

    private static BattleStartUnitPlayer OwnUnit() => OwnUnit<BattleStartUnitPlayer>();

    protected static T OwnUnit<T>() where T : BattleStartUnitPlayer, new()
    {
        var unit = MakeUnit<T>("portrait_blue");
        // MakeUnit puts the icon directly into the button's content, so its parent is the place
        // for the shade and the count too.
        var content = unit.icon.transform.parent!;
        unit.shadeSprite = Kit.Stretched(content, "pill", 0, -34, 82, 30);
        unit.countLabel = Kit.Label(content, "", 0, -34, TextLook.Digits, size: 20);
        FitText.Add(unit.countLabel, 74);
        return unit;
    }

    private static T MakeUnit<T>(string frame) where T : BattleStartUnit, new()
    {
        var at = new GameObject(typeof(T).Name).transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<T>(it =>
        {
            it.opacityController = node;
            it.button = Kit.Button<QvSpriteButton>(Kit.Sprite(at, frame, 0, 0, size: 84), out var content);
            it.icon = Kit.Sprite(content, "", 0, 0, bundle: "Creatures");
            it.icon.startScale = new Vector2(0.73f);
        });
    }

    [Example("battle-start")]
    private static void Show() => Show(new PracticeBattle());

    [Example("battle-start-island")]
    private static void ShowMuchLoot() => Show(new PracticeBattle { lootKinds = Tables.ItemResources.Length });

    private static void Show(PracticeBattle battle)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // The sample game has to be open by now, because OnConfigure reads Player.current. The
        // battle is set only after Spawn returns, so this relies on OnConfigure running later:
        // without a battle it logs a warning and closes the popup.
        Spawn(Prototype<BattleStartPopup>()).battleConfig = battle;
    }
}
