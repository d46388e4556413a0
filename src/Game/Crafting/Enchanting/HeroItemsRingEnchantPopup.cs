/*
 * Offers a ring's enchantment for several resources that are paid together. Open sets the item,
 * the base class requests the terms, and ConfigureButtons keeps their prices in _cost and shows a
 * tile for each. Enchant sends those same prices with the order, then waits for the result popup
 * and lets the base class replace this popup through MakeNext.
 */
namespace Hexbanner;

/// <summary>Enchants a ring, which takes grindstones of several kinds and always succeeds.</summary>
public sealed class HeroItemsRingEnchantPopup : ItemEnchantPopup
{
    /// <summary>
    /// Both the number of tiles built and the limit for prices read, so each price has a tile.
    /// </summary>
    private const int MaxCosts = 4;

    public TextButton _enchantButton;
    public QvTextMesh _chanceLabel;
    public QvTextMesh _disabledLabel;

    /// <summary>Required and owned grindstones, a tile for each kind.</summary>
    public ThingTile[] costTiles;

    /// <summary>
    /// Filled by ConfigureButtons and read by Enchant, so that the order asks for what the tiles
    /// show.
    /// </summary>
    private GameCost[] _cost = [];

    [Template("Popups/HeroItemsRingEnchantPopup")]
    private static HeroItemsRingEnchantPopup Template() => Kit.Popup<HeroItemsRingEnchantPopup>((it, at) =>
    {
        var ways = Fill(it, at);
        var column = Kit.Column(ways, gap: 10);
        var tiles = Kit.Row(column, gap: 22);
        it.costTiles = [.. Enumerable.Range(0, MaxCosts).Select(_ => Kit.Tile(tiles, 76))];
        it._disabledLabel = Kit.Text(column, "HeroItemsEnchantPopupButton.Disabled", TextLook.PaperNote, 23);
        it._disabledLabel.startOpacity = 0;
        var last = Kit.Row(column);
        it._chanceLabel = Kit.Text(last, "", TextLook.PaperBold, 24);
        it._enchantButton = Kit.Button(last, "HeroItemsPopup.Enchant", ButtonLook.Main);
    });

    public static HeroItemsRingEnchantPopup Open(PlayerItemData item)
    {
        var popup = Spawn(Prototype<HeroItemsRingEnchantPopup>());
        popup.item = item;
        return popup;
    }

    protected override ItemEnchantPopup MakeNext() => Open(item!);

    protected override RemoteRequest RequestTerms(PlayerItemData item) => Remote.GetItemRingEnchantment(item);

    protected override void ConfigureButtons(PlayerItemData item, JObject? result)
    {
        // A reply without the list gives no prices. Entries whose price isn't in a resource are
        // left out before the limit is applied, so they don't use up a tile.
        _cost = [.. (result.Array("data") ?? []).Select(ReadPrice).Where(price => price.resource is not null).Take(MaxCosts)];
        // At least two kinds are needed. With a single price, all tiles are hidden, the button is
        // disabled and the note appears instead.
        var isOffered = _cost.Length > 1;
        for (var i = 0; i < MaxCosts; i++)
            if (isOffered && i < _cost.Length)
                ShowPrice(costTiles[i], _cost[i]);
            else
                costTiles[i].gameObject.SetActive(false);
        _disabledLabel.opacity = isOffered ? 0 : 1;
        _enchantButton.IsEnabled = isOffered;
        // The chance isn't read from the reply: it is fixed at 1 and shows as 100%.
        _chanceLabel.text = isOffered ? HeroItemsEnchantPopupButton.MakeChanceText(1, CommonUI.current.positiveColor) : "";
        _enchantButton.Tap = _ => Enchant(item);
    }

    private static GameCost ReadPrice(JValue? entry)
    {
        // Whether the reading succeeded isn't checked here; ConfigureButtons filters the prices by
        // their resource.
        GameCost.TryReadFromJson(entry.Object("cost"), out var price);
        return price;
    }

    private static void ShowPrice(ThingTile tile, GameCost price)
    {
        // The same index finds the resource for the tile and opens its purchase when the tile is
        // tapped.
        var index = Tables.FindItemResourceIndex(price.resource);
        tile.Show(Tables.ItemResources[index]);
        tile.title = CraftItemsPopupResourceButton.MakeAmountText(price.GetCurrentValue(), price.value);
        tile.Tap = () => ItemResourcesBuyPopup.Spawn(index);
    }

    /// <summary>
    /// The short question, with one number for all kinds, needs the full four prices with equal
    /// values: 3, 3, 3 and 3 ask for 3 of each. Three prices, or 3, 3, 3 and 2, are listed one by
    /// one.
    /// </summary>
    private void Enchant(PlayerItemData item) => ExchangeOrder.Place(
        new EnchantItemRingOperation(ExchangeOperation.GetTimestamp(), item.name, item.level, _cost), this,
        () => StartCoroutine(ReopenAfterResult()),
        question: _cost.Length == MaxCosts && _cost.All(price => price.value == _cost[0].value)
            ? Localization.GetMessageFormat("HeroItemsRingEnchantPopupButton.Each", _cost[0].value)
            : Localization.GetMessageFormat(
                "HeroItemsRingEnchantPopupButton.Select", Utilities.JoinWords([.. _cost.Select(price => price.ToString())])));

    [Example("enchant-ring")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // The terms below also ask for 3 of a fourth kind, which isn't added here.
        foreach (var stone in (string[])["warrior_stone", "defender_stone", "archer_stone"])
            Player.current.AddItemResource(stone, 4);
        Open(Player.current.AddItem(Item.Find("RingGladiator"), ItemSource.Craft)!).terms = (JObject)JValue.FromJson("""
            {"data": [{"cost": {"currency": "warrior_stone", "value": 3}}, {"cost": {"currency": "defender_stone", "value": 3}},
                {"cost": {"currency": "archer_stone", "value": 3}}, {"cost": {"currency": "mage_stone", "value": 3}}]}
            """)!;
    }
}
