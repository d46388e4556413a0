/*
 * Shows a tile and a price button for every pack size in the shop stock and sells the tapped pack
 * of a single material. Template builds the controls and stores the pack sizes in the buttons,
 * OnConfigure fills in the prices of the chosen material, and OnPackTap reaches Buy either
 * directly or through a confirmation. The index of the material must be set before OnConfigure
 * runs, because title, tiles, prices and purchases are derived from it.
 */
namespace Hexbanner;

/// <summary>Sells packs of one material for diamonds.</summary>
public sealed class ItemResourcesBuyPopup : Popup
{
    /// <summary>Purchases above this number of diamonds must be confirmed.</summary>
    public const int ALERT_COST = 10;

    public QvButtonBase closeButton;
    public QvTextMesh resourceTitle;
    public QvTextMesh resourceAmount;
    public ThingTile[] packTiles;
    public PriceButton[] buttons;

    /// <summary>Index into <see cref="Tables.ItemResources"/>. Set by the opener.</summary>
    public int itemResourceIndex;

    /// <summary>
    /// Time of the last successful purchase. Starting at negative infinity makes the elapsed time
    /// infinite, so the first tap is never taken for the second half of a double click.
    /// </summary>
    private double _lastPurchase = double.NegativeInfinity;

    private static Player player => Player.current;

    private Tables.ItemResourceInfo resource => Tables.ItemResources[itemResourceIndex];

    [Template("Popups/ItemResourcesBuyPopup")]
    private static ItemResourcesBuyPopup Template() => Kit.Popup<ItemResourcesBuyPopup>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowStyle.Shop, 680);
        it.closeButton = window.close;
        it.resourceTitle = window.title;
        it.resourceAmount = Kit.Text(window.content, "", TextLook.Paper, 24);
        var packs = ShopStock.current.resourcePacks;
        var cards = Kit.Row(window.content, gap: 22);
        // ToArray creates the columns once. As a lazy query it would run again for the buttons and
        // put them into a second set of columns, apart from the tiles.
        var columns = packs.Select(_ => Kit.Column(cards, gap: 14)).ToArray();
        it.packTiles = [.. columns.Select(column => Kit.Tile(column, 128))];
        it.buttons = [.. columns.Select(column => Kit.PriceButton(column, ""))];
        // Index holds the number of pieces in the pack, not the position of the button;
        // OnConfigure and OnPackTap multiply it by the diamond cost of one piece.
        foreach (var (button, amount) in it.buttons.Zip(packs))
            button.Index = amount;
        Kit.DiamondsBar(Kit.Cell(window.content, 160, 44), 0, 0);
    });

    [Example("material-shop")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        player.AddDiamonds(120, "", "");
        player.AddItemResource("powder", 3);
        Spawn(Tables.FindItemResourceIndex("powder"));
    }

    public static ItemResourcesBuyPopup Spawn(int itemResourceIndex)
    {
        var popup = Spawn(Prototype<ItemResourcesBuyPopup>());
        popup.itemResourceIndex = itemResourceIndex;
        return popup;
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        resourceTitle.text = resource.GetTitle();
        foreach (var (tile, button) in packTiles.Zip(buttons))
        {
            tile.Show(resource);
            tile.count = "×" + button.Index;
            button.Set(new GameCost(GameCurrency.Diamonds, button.Index * resource.DiamondCost));
            button.Tap = OnPackTap;
        }
        ShowStock();
        // The label follows the player's event rather than the purchase code. Changes of other
        // materials are skipped, as they don't affect the amount shown.
        this.Listen(player.onItemResourcesChanged, (_, changed) =>
        {
            if (changed.id == resource.Id)
                ShowStock();
        });
    }

    private void ShowStock() => resourceAmount.text =
        Localization.GetMessageFormat("ItemResourcesBuyPopup.Stock", player.GetItemResource(itemResourceIndex));

    private void OnPackTap(QvButtonBase button)
    {
        var (amount, price) = (button.Index, button.Index * resource.DiamondCost);
        // The second click of a double click doesn't buy another pack.
        if (Time.unscaled - _lastPurchase < QvInputManager.DoubleClickSeconds)
            return;
        // At 2 diamonds a piece, a pack of 5 costs exactly 10 and is bought at once, while a pack
        // of 6 costs 12 and asks first. The lambda captures amount and price, so the purchase
        // matches the question.
        if (price <= ALERT_COST)
            Buy(amount, price);
        else
            PromptPopup.Ask(
                Localization.GetMessageFormat("ItemResourcesBuyPopup.Confirmation", resource.GetTitle(), amount, price),
                () => Buy(amount, price));
    }

    private void Buy(int amount, int price)
    {
        // Payment comes first: if it fails, no material is added, nothing is logged and the
        // double-click time stays as it was, so the player can tap again immediately.
        if (!player.SpendDiamonds(price, "Resources", resource.Id))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        _lastPurchase = Time.unscaled;
        player.AddItemResource(resource.Id, amount);
        player.LogAction("buy.itemResources", new JObject
        {
            ["diamonds"] = -price,
            ["itemResources"] = new JArray { new JObject { ["id"] = resource.Id, ["amount"] = amount } },
        });
        player.Save(false);
    }
}
