/*
 * Builds the layouts of the plain item popup and of the one for amulets and rings. Both start from
 * Frame and Fill, which make the window, the icon stage, the texts and the OK button; the
 * accessory template then adds a block of grades and a date line. Most texts start out empty, to
 * be filled when the popup is configured. Each example calls Open first, because the items are
 * looked up and given to the player in a running sample game.
 */
namespace Hexbanner;

public partial class ItemInfoPopup
{
    private protected const float Width = 780;
    /// <summary>
    /// With the stage of 210 and the gap of 24 this makes 694, which fits the window's 780 with 86
    /// to spare.
    /// </summary>
    private const float TextWidth = 460;

    [Template("Popups/ItemInfoPopup")]
    private static ItemInfoPopup ItemTemplate() => Kit.Popup<ItemInfoPopup>((it, at) => Fill(it, Frame(at)));

    private protected static WindowFrame Frame(Transform at) => Kit.Window(at, "", WindowStyle.Paper, Width, hasClose: false);

    /// <summary>Creates the item at the left, and its effects and attributes at the right.</summary>
    protected static void Fill(ItemInfoPopup it, WindowFrame window)
    {
        it._title = window.title;
        var halves = Kit.Row(window.content, gap: 24);
        AddIcon(it, Kit.Column(halves, gap: 10));
        var texts = Kit.Column(halves, gap: 18);
        // Holds the column at 460 even when the description is short.
        Kit.Cell(texts, TextWidth, 1);
        it._description = Kit.Text(texts, "", TextLook.Paper, 23, TextWidth);
        it._attributes = Kit.Grid(texts, columns: 3, gap: 22);
        it._attributePrototype = HeroItemsPopupAttribute.Prototype(TextLook.PaperBold);
        it._okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        // The frame has no close button, so cancelling has to act through OK.
        it._okButton.TriggerOnCancel = true;
    }

    private static void AddIcon(ItemInfoPopup it, Transform column)
    {
        const float Stage = 210;
        var stage = Kit.Cell(column, Stage, Stage);
        Kit.Stretched(stage, "stage_gold", 0, 0, Stage, Stage);
        it._image = Kit.Sprite(stage, "", 0, 0);
        it._image.startScale = new Vector2(1.9f);
        it._clip = Kit.Clip(stage, 0, 0, 1);
        it._iconMana = Kit.Sprite(stage, "mana", 0, 0);
        // Hidden at the start, so that items without a mana cost don't show the icon.
        it._iconMana.startOpacity = 0;
        it.costManaLabel = Kit.Label(stage, "", 0, 0, TextLook.Button);
        it._comment = Kit.Text(column, "", TextLook.PaperNote, 21, Stage);
    }

    [Example("item-info")]
    private static void Show()
    {
        Open();
        var bow = Item.Find("WeaponBow")!;
        var owned = Player.current.AddItem(bow, ItemSource.Craft)!;
        // Set directly, so the popup opens on an item at level 2 without going through any
        // upgrade.
        owned._level = 2;
        bow.ShowHint(owned);
    }

    [Example("item-info-strange")]
    private static void ShowStrange()
    {
        Open();
        // Null data shows the popup for an item the player doesn't own, here with its base effect
        // alone.
        CommonUI.current.MakeItemInfoPopup(null, Item.Find("WeaponKingdomGL4")!, 0, true);
    }

    private protected static void Open()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
    }
}

public sealed partial class ItemAccessoryInfoPopup
{
    [Template("Popups/ItemAccessoryInfoPopup")]
    private static ItemAccessoryInfoPopup Template() => Kit.Popup<ItemAccessoryInfoPopup>((it, at) =>
    {
        var window = Frame(at);
        Fill(it, window);
        var grades = Kit.Column(window.content, gap: 8);
        // One opacity node covers both the heading and the row of grades, so ConfigureInfoAmulets
        // can hide them together for a ring without grades.
        it.gradesNode = Kit.Node(grades);
        Kit.Text(grades, "ItemAccessoryInfoPopup.Grades", TextLook.PaperNote, 21);
        it.slotsKind = Kit.Row(grades, gap: 16);
        it.kindPrototype = ItemInfoPopupKind.Prototype("Items");
        // Wraps at 780 - 80 = 700, which keeps a long date text inside the window.
        it.labelDate = Kit.Text(window.content, "", TextLook.PaperNote, 22, Width - 80);
    });

    [Example("amulet-info")]
    private static void Show()
    {
        Open();
        var amulet = Item.Find("AmuletArcher")!;
        // If these are the only copies and five make one of the next grade, 37 gives 2 of the
        // first grade (7 carried), 2 of the second (1 carried) and 1 of the third. The 2 passed
        // below is the index of that third grade, which lights up if the player's top grade
        // reaches it.
        var owned = Player.current.AddItem(amulet, 37, ItemSource.Craft);
        CommonUI.current.MakeItemAccessoryInfoPopup(owned, amulet, 2, showParticle: true, 0);
    }

    [Example("ring-info")]
    private static void ShowRing()
    {
        Open();
        var ring = Item.Find("RingGladiator")!;
        ring.ShowHint(Player.current.AddItem(ring, ItemSource.Craft));
    }
}
