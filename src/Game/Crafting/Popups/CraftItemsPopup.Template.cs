/*
 * Builds the widgets of the smithy and of its rows in code, and provides the example screens.
 * Template lays out the window and assigns the popup's public fields; the popup fills the list
 * later through CraftItemsPopupItem.Add and AddMaterials. Add returns a row with its widgets
 * assigned but no recipe, which Configure supplies. The provisional height of such a row is
 * replaced by Fit, which measures the content.
 */
namespace Hexbanner;

public sealed partial class CraftItemsPopup
{
    private const float StageWidth = 220, ListWidth = 716, Height = 530, TabWidth = 126;

    /// <summary>Recipe types in the order of the tabs.</summary>
    private static readonly CraftingRecipeType[] kinds =
    [
        CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Belt, CraftingRecipeType.Boots,
        CraftingRecipeType.Amulet, CraftingRecipeType.Ring, CraftingRecipeType.ItemResource,
    ];

    [Template("Popups/CraftItemsPopup")]
    private static CraftItemsPopup Template() => Kit.Popup<CraftItemsPopup>((it, at) =>
    {
        const float Gap = 14;
        var window = Kit.Window(at, "CraftItemsPopup.Title", WindowStyle.Forge, StageWidth + ListWidth + Gap + 50);
        it.okButton = window.close;
        var sheet = Kit.Column(window.content, gap: -6);
        // The names follow the order of kinds, because the popup turns a tab's index back into a
        // type with kinds[chosen].
        var names = kinds.Select(kind => Localization.GetMessage("CraftPopup." + kind)).ToArray();
        it.tabs = Kit.Tabs(Kit.Cell(sheet, StageWidth + ListWidth + Gap, 50), 0, 0, TabWidth, names);
        var halves = Kit.Row(sheet, Gap);
        var stage = Kit.Cell(halves, StageWidth, Height);
        Kit.Stretched(stage, "stage_gold", 0, 0, StageWidth, Height);
        Kit.Icon(stage, "icon_craft", 110).At(42, 70 - Height / 2);
        it.smith = Kit.Figure(stage, 196, StageWidth).At(-8, 40 - Height / 2);
        Kit.Sprite(stage, "halo", 0, 64, 210, "Celebration");
        it.showpiece = Kit.Sprite(stage, "", 0, 64);
        Kit.GoldBar(stage, 8, Height / 2 - 32);
        Kit.DiamondsBar(stage, 8, Height / 2 - 76);
        var help = Kit.Group(stage, "help", 76, 134);
        it.helpNode = Kit.Node(help);
        it.helpButton = Kit.PictureButton(help, "button_hint", 0, 0);
        it.list = Kit.List(halves, ListWidth, Height);
    });

    private static void AddMaterials(Transform entry, List<Tables.ItemResourceInfo> materials)
    {
        const float Width = 676, Size = 58, Gap = 14, TitleHeight = 44;
        const int Columns = 9;
        // Rounds the number of grid rows up: 20 materials in 9 columns take (20 + 8) / 9 = 3 rows,
        // so the height is 44 + 3 * 72 + 14 = 274.
        var height = TitleHeight + (materials.Count + Columns - 1) / Columns * (Size + Gap) + Gap;
        var row = Kit.Cell(entry, Width, height);
        Kit.Inset(row, 0, 0, Width, height);
        var parts = Kit.Column(row, gap: Gap);
        Kit.Text(parts, "CraftItemsPopup.Materials", TextLook.PaperBold, 22);
        var grid = Kit.Grid(parts, Columns, Gap);
        foreach (var material in materials)
        {
            var tile = Kit.Tile(Kit.Cell(grid, Size, Size), Size);
            tile.Show(material);
            tile.Tap = null;
            tile.button.Explain(() => material.GetHint());
            // Keeps the count current while the popup is open, for example after a craft has used
            // the material. The tile stays with a count of 0 when the last piece is gone, until
            // the list is built again.
            tile.Listen(player.onItemResourcesChanged, (_, _) => ShowAmount());
            // The event reports changes, so the first amount is set here.
            ShowAmount();

            void ShowAmount() =>
                tile.count = player.GetItemResource(material.Id) is > 0 and var amount ? CraftItemsPopupItem.FormatOwned(amount) : "0";
        }
    }

    [Example("smithy")]
    private static void Show() => Open(level: 14, CraftingRecipeType.Weapon);

    [Example("smithy-beginner")]
    private static void ShowBeginner() => Open(level: 4, CraftingRecipeType.Armor);

    [Example("smithy-materials")]
    private static void ShowMaterials() => Open(level: 31, CraftingRecipeType.ItemResource);

    /// <summary>
    /// Sets up a sample game before the popup is spawned, because the popup reads the player's
    /// level and stock while it builds its list.
    /// </summary>
    private static void Open(int level, CraftingRecipeType type)
    {
        ExampleGround.Show();
        SampleGame.Open(player, level: level);
        player.AddGold(3000);
        foreach (var (material, amount) in ((string, int)[])[("iron", 12), ("wood", 3), ("leather", 9), ("powder", 1250)])
            player.AddItemResource(material, amount);
        player.AddItem(Item.Find("WeaponBow"), 2, ItemSource.Craft);
        Spawn(Prototype<CraftItemsPopup>()).type = type;
    }
}

public sealed partial class CraftItemsPopupItem
{
    /// <summary>
    /// The three columns and the two gaps of 14 in Add fill the row exactly: 92 + 366 + 170 + 28 =
    /// 656, which is Width less both margins. Widening one column means narrowing another.
    /// </summary>
    private const float Width = 676, TextWidth = 366, ButtonsWidth = 170, TileWidth = 92, Margin = 10;
    private const float LargestIngredient = 60, IngredientGap = 5;

    internal static CraftItemsPopupItem Add(Transform entry)
    {
        var row = Kit.Cell(entry, Width, 100);
        var ground = Kit.Inset(row, 0, 0, Width, 100);
        var parts = Kit.Row(row, gap: 14).NoWiderThan(Width - 2 * Margin);
        var left = Kit.Column(parts, gap: 4);
        // An empty cell of full width and height 1 keeps the column from shrinking around narrow
        // content; the other two columns have one too.
        Kit.Cell(left, TileWidth, 1);
        var tile = Kit.Tile(left);
        var leadership = Kit.Row(left, gap: 3).NoWiderThan(TileWidth);
        var texts = Kit.Column(parts, gap: 4, TextAlignment.Left);
        Kit.Cell(texts, TextWidth, 1);
        var title = Kit.Text(texts, "", TextLook.PaperBold, 24);
        FitText.Add(title, TextWidth);
        var description = Kit.Label(texts, "", 0, 0, TextLook.PaperNote, 19, TextAnchor.MiddleLeft, TextWidth);
        var effects = Kit.Label(texts, "", 0, 0, TextLook.PaperNote, 19, TextAnchor.MiddleLeft, TextWidth);
        var ingredients = Kit.Row(texts, IngredientGap).NoWiderThan(TextWidth);
        var buttons = Kit.Column(parts, gap: 8);
        Kit.Cell(buttons, ButtonsWidth, 1);
        var price = Kit.Column(buttons);
        var priceNode = Kit.Node(price);
        var cost = Kit.Cost(price, 0, 0, TextLook.PaperBold, 25);
        var craft = Kit.Button(buttons, "CraftItemsPopupItem.Craft", ButtonLook.Go);
        craft.fixedWidth = ButtonsWidth;
        var time = Kit.Column(buttons);
        var timeNode = Kit.Node(time);
        // Price and countdown both start hidden; priceNode and timeNode let the row show them.
        timeNode.startOpacity = 0;
        priceNode.startOpacity = 0;
        var countdown = Kit.Countdown(time, TextLook.PaperBold, 21);
        return row.gameObject.AddComponent<CraftItemsPopupItem>(it =>
        {
            it.itemImage = tile;
            it.title = title;
            it.description = description;
            it.descriptionEffects = effects;
            it.leadership = leadership;
            it.buttonContainer = ingredients;
            it.craftButton = craft;
            it.timeLabel = countdown;
            it.timeNode = timeNode;
            it.ground = ground;
            it.parts = parts;
            it.buyPrice = cost;
            it.priceNode = priceNode;
        });
    }

    /// <summary>Fits the height of the row to its content.</summary>
    private void Fit()
    {
        // Without a measurement the row keeps its present height.
        if (!LayoutMeasure.TryMeasure(parts, out var area))
            return;
        var height = area.height + 2 * Margin;
        // The area is centred on the row's origin: content 130 high gives a height of 150, from
        // -75 to 75. The background is stretched to the same size so that it still covers the row.
        GetComponent<LayoutCell>()!.area = new Rect(-Width / 2, -height / 2, Width, height);
        Kit.Stretch(ground, Width, height);
    }
}
