/*
 * Builds the two popups for chest contents in code and supplies examples to try them out. Fill
 * lays out what both share and assigns the fields that the popup class works with; each Template
 * calls it with its own slotsY. The popup with one row adds the open chest and a line for
 * experience, which the one with two rows lacks. The examples go through ShowChestResults, so the
 * number and kind of their results decide which popup appears.
 */
namespace Hexbanner;

public partial class Shop2ChestResultPopup
{
    /// <summary>
    /// Used for both the chest's picture and its tap area, so that they keep the same size.
    /// </summary>
    private const float SourceSize = 320;

    [Template("Popups/Shop2ChestResultPopup")]
    private static Shop2ChestResultPopup Template() => Kit.Popup<Shop2ChestResultPopup>((it, at) =>
    {
        Fill(it, at, slotsY: 176);
        var experience = Kit.Row(at, gap: 10).At(-330, -170);
        it.expContainer = Kit.Node(experience);
        Kit.Icon(experience, "xp", 64);
        it.expLabel = Kit.Text(experience, "", TextLook.Button, 28);
    });

    protected static void Fill(Shop2ChestResultPopup it, Transform at, float slotsY)
    {
        it.celebration = Kit.Celebration(at, 1600).At(0, -40);
        // slotsY is a position and a switch at once: 176 places the slots above the centre and
        // adds the chest, while 0 leaves source and sourceArea unset, so code shared by both
        // popups must expect null there.
        if (slotsY > 0)
        {
            it.source = Kit.Icon(at, "chest_open", SourceSize, "Celebration").At(0, -172);
            it.sourceArea = Kit.TapArea(at, 0, -200, SourceSize, SourceSize);
        }
        it.titleLabel = Kit.Ribbon(at, "", 0, 334, 36);
        it.slots = Kit.Group(at, "slots", 0, slotsY);
        it.slotsSpacing = 188;
        it.slotLockedPrototype = Templates.Of(Locked);
        it.commonAnim = Shop2ChestResultSlot.Prototype(0);
        it.rareAnim = Shop2ChestResultSlot.Prototype(2);
        it.eliteAnim = Shop2ChestResultSlot.Prototype(3);
        it.legendAnim = Shop2ChestResultSlot.Prototype(4);
        it.specialAnim = Shop2ChestResultSlot.Prototype(5);
        it.tapLabel = Kit.Label(at, "", 0, -342, TextLook.Button, 30);
        var close = Kit.Group(at, "close", 0, -336);
        it.buttonOpacity = Kit.Node(close);
        // The button lies almost where tapLabel does, at -336 against -342, so it starts invisible
        // to keep the two from overlapping.
        it.buttonOpacity.startOpacity = 0;
        it.button = Kit.Button(close, Localization.GetMessage("RewardPopup.Take"), 0, 0, 280, 70, ButtonLook.Main);
        it.backButton = Kit.TapArea(at, 0, 0, 0, 0);
        it.backButton.TriggerOnCancel = true;
    }

    /// <summary>
    /// Builds the face-down slot, a violet portrait with a question mark. The opacity controller is
    /// added before the sprite, whose setup refers to it.
    /// </summary>
    private static QvSprite Locked()
    {
        var root = new GameObject("LockedSlot");
        var node = root.AddComponent<QvOpacityController>();
        var back = root.AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = QvSpriteBundle.Load(Kit.Common);
            it.startSprite = "portrait_violet";
            it.opacityController = node;
        });
        // Dividing the wanted size by the sprite's own width gives the slot the same width
        // whatever the picture's size. The sprite must already be set for its area to be known.
        back.scale = new Vector2(Shop2ChestResultSlot.Size / back.GetSpriteArea().width);
        Kit.Button<QvSpriteButton>(back, out var content).TapSound = new() { SoundAlias = "ui_card" };
        Kit.Label(content, "?", 0, 0, TextLook.Title, 84);
        return back;
    }

    /// <summary>
    /// Six results would be enough for two rows, but the experience among them forces the popup
    /// with one row.
    /// </summary>
    [Example("chest-result")]
    private static void Show() => Show(() =>
    [
        new ChestResultGold(1500), new ChestResultResources("powder", 3), new ChestResultXP(120),
        new ChestResultUnit(CreatureMetadata.Find("Titan"), 1), new ChestResultScroll(Spell.Find("Fire.Rain"), 1),
        new ChestResultDiamonds(5, ""),
    ]);

    /// <summary>
    /// Four resources and three other results make seven without experience, so this one shows two
    /// rows. The range needs at least seven entries in ItemResources and throws if there are fewer.
    /// </summary>
    [Example("chest-result-many")]
    private static void ShowMany() => Show(() =>
    [
        .. Tables.ItemResources[3..7].Select(resource => new ChestResultResources(resource.Id, 2)),
        new ChestResultScroll(Spell.Find("Courage.Cannon"), 1), new ChestResultHero("Orcs"),
        new ChestResultItem(CraftingRecipeType.Weapon, "WeaponDagger"),
    ]);

    /// <summary>The rewards of a whole season that were never taken come in one chest.</summary>
    [Example("chest-result-season")]
    private static void ShowSeason() => Show(() =>
    [
        .. Enumerable.Range(0, 60).Select(i => i % 3 == 0
            ? new ChestResultGold(250 * (i + 1)) : (ChestResult)new ChestResultResources(Tables.ItemResources[i % Tables.ItemResources.Length].Id, i)),
    ]);

    [Example("chest-result-prison")]
    private static void ShowPrison() =>
        Show(() => [new ChestResultXP(5), new ChestResultUnit(CreatureMetadata.Find("Shipboy"), 1)], ChestResultType.Prison);

    /// <summary>
    /// Takes a function instead of a list, so that the results are created after the sample game
    /// has been opened.
    /// </summary>
    private static void Show(Func<List<ChestResult>> draw, ChestResultType type = ChestResultType.Random)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        if (CommonUI.current.ShowChestResults(draw(), type) is Shop2ChestResultPopup popup)
            popup.stars = 10;
    }
}

public sealed partial class Shop2ChestResultPopupExtra
{
    /// <summary>
    /// With slotsY at 0, Fill leaves out the chest and its tap area, and no row for experience is
    /// added here.
    /// </summary>
    [Template("Popups/Shop2ChestResultPopupExtra")]
    private static Shop2ChestResultPopupExtra Template() => Kit.Popup<Shop2ChestResultPopupExtra>((it, at) => Fill(it, at, slotsY: 0));
}
