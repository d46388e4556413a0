/*
 * Builds the layout of the equipment list popup and of a single row in it. The popup's template
 * puts the hero and the worn tile on a stage beside the list; OnConfigure later calls Add for each
 * item and fills the new row through Configure. The examples all end in the last Show, which opens
 * a sample game, hands out items and then spawns the popup for a slot.
 */
namespace Hexbanner;

public sealed partial class HeroItemsPopup
{
    private const float StageWidth = 236, ListWidth = 690, Height = 500;

    [Template("Popups/HeroItemsPopup")]
    private static HeroItemsPopup Template() => Kit.Popup<HeroItemsPopup>((it, at) =>
    {
        // 236 + 690 + 64 = 990, so 64 remains beyond the two halves, 14 of it for the gap between
        // them.
        var window = Kit.Window(at, "HeroItemsPopup.Weapon", WindowStyle.Paper, StageWidth + ListWidth + 64);
        it.okButton = window.close;
        it.titleLabel = window.title;
        var halves = Kit.Row(window.content, gap: 14);
        var stage = Kit.Cell(halves, StageWidth, Height);
        Kit.Stretched(stage, "stage_blue", 0, 0, StageWidth, Height);
        // With a height of 500 the hero lands at -190 and the tile below at 158; both are tied to
        // Height and move along when it changes.
        it.hero = Kit.Figure(stage, 220, StageWidth - 20).At(0, 60 - Height / 2);
        it.wornTile = Kit.Tile(stage, 116).At(0, Height / 2 - 92);
        var right = Kit.Cell(halves, ListWidth, Height);
        it.list = Kit.List(right, ListWidth, Height);
        it.emptyText = Kit.Text(right, "HeroItemsPopup.Empty", TextLook.Paper, 26, wrapWidth: 480);
        // Shares its cell with the list and stays hidden until OnConfigure finds that no rows were
        // made.
        it.emptyText.startOpacity = 0;
    });

    [Example("hero-items")]
    private static void Show() => Show(PlayerItemSlot.Weapon, "WeaponDagger", "WeaponSpear", "WeaponBow", "WeaponRapier", "WeaponKingdom");

    [Example("hero-items-amulets")]
    private static void ShowAmulets() => Show(PlayerItemSlot.Amulet, "AmuletArcher", "AmuletMage");

    [Example("hero-items-empty")]
    private static void ShowEmpty() => Show(PlayerItemSlot.Ring);

    /// <summary>
    /// The number as second argument selects the overload that takes a level, here 4; the other
    /// examples get 12.
    /// </summary>
    [Example("hero-items-early")]
    private static void ShowEarly() => Show(PlayerItemSlot.Weapon, 4, "WeaponDagger", "WeaponSpear");

    private static void Show(PlayerItemSlot slot, params string[] names) => Show(slot, 12, names);

    private static void Show(PlayerItemSlot slot, int level, params string[] names)
    {
        ExampleGround.Show();
        SampleGame.Open(player, level: level);
        // The number passed with each item rises from 1, so five names get 1 to 5; without names
        // the loop does nothing and the list stays empty.
        for (var i = 0; i < names.Length; i++)
            SampleGame.Wear(player, names[i], i + 1);
        // Comes last, because the popup reads the player's items when it is configured.
        Spawn(Prototype<HeroItemsPopup>()).slot = slot;
    }
}

public sealed partial class HeroItemsPopupItem
{
    /// <summary>
    /// The three columns take 104 + 328 + 176 = 608, and two gaps of 8 make it 624, which leaves 28
    /// of the row's 652. Widening one column means checking this sum.
    /// </summary>
    private const float Width = 652, TextWidth = 328, TileWidth = 104, ButtonWidth = 176, ButtonScale = 0.9f;

    internal static HeroItemsPopupItem Add(Transform entry)
    {
        var row = Kit.Cell(entry, Width, 148);
        Kit.Inset(row, 0, 0, Width, 144);
        var ring = Kit.Selection(row, 0, 0, Width - 12, 134);
        ring.startOpacity = 0;
        var parts = Kit.Row(row, gap: 8);
        var left = Kit.Column(parts, gap: 4);
        // A cell one unit high that holds the column at its full width, however narrow its
        // content; the text column below does the same, which keeps the columns of different rows
        // aligned.
        Kit.Cell(left, TileWidth, 1);
        var tile = Kit.Tile(left);
        var stars = LevelStars.Add(left, 20);
        var texts = Kit.Column(parts, gap: 4, TextAlignment.Left);
        Kit.Cell(texts, TextWidth, 1);
        var title = Kit.Text(texts, "", TextLook.PaperBold, 24);
        FitText.Add(title, TextWidth);
        var description = Kit.Label(texts, "", 0, 0, TextLook.PaperNote, 18, TextAnchor.MiddleLeft, TextWidth);
        var footer = Kit.Row(texts, gap: 12);
        var attributes = Kit.Row(footer, gap: 14);
        var minLevel = Kit.Text(footer, "", TextLook.PaperNote, 19);
        var buttons = Kit.Column(Kit.Cell(parts, ButtonWidth, 1), gap: 14);
        buttons.localScale = new Vector3(ButtonScale, ButtonScale, 1);
        var wear = Kit.Button(buttons, "HeroItemsPopup.Wear", ButtonLook.Info);
        var upgrade = Kit.PriceButton(buttons, "HeroItemsPopup.Upgrade");
        var done = Kit.Text(buttons, "HeroItemsPopup.Done", TextLook.PaperNote, 20, 170);
        done.startOpacity = 0;
        // The column is scaled by 0.9, so the width is divided by it first: 176 / 0.9 is about
        // 195.6, which appears as 176 again.
        wear.fixedWidth = upgrade.fixedWidth = ButtonWidth / ButtonScale;
        return row.gameObject.AddComponent<HeroItemsPopupItem>(it =>
        {
            it.itemImage = tile;
            it.overlay = ring;
            it.upgradeStars = stars;
            it.hintButton = tile.button;
            it.title = title;
            it.description = description;
            it.attributeContainer = attributes;
            it.minLevelText = minLevel;
            it.attributePrototype = HeroItemsPopupAttribute.Prototype(TextLook.PaperBold);
            it.itemButton = wear;
            it.sellButton = upgrade;
            it.doneText = done;
        });
    }
}
