/*
 * Sells missing grindstones for diamonds, as a variant of the direct purchase popup. The static
 * Spawn stores what is missing and what it is for, OnConfigure turns that into a picture, a text
 * and a price, and Deliver hands over the stones and logs the purchase.
 */
namespace Hexbanner;

/// <summary>Sells exactly the number of grindstones that the player lacks.</summary>
public sealed class GrindStoneBuyDirectlyPopup : BuyDirectlyPopup
{
    public ThingTile stones;

    /// <summary>The missing grindstones.</summary>
    private GameCost _missing;

    protected override string purchaseType => "GrindStone";

    [Template("Popups/GrindStoneBuyDirectlyPopup")]
    private static GrindStoneBuyDirectlyPopup Template() => Kit.Popup<GrindStoneBuyDirectlyPopup>((it, at) =>
    {
        var window = Fill(it, at, "GrindStoneBuyDirectlyPopup.Title");
        it.stones = Kit.Tile(window.content, 130);
        it.notEnoughText = Kit.Text(window.content, "", TextLook.Paper, 25);
    });

    [Example("stones-missing")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        player.AddDiamonds(600, "", "");
        Spawn(7, "Enchant", new GameCost(GameCurrency.MageStone, 9));
    }

    /// <param name="cost">Only its currency counts: the kind of grindstone.</param>
    public static GrindStoneBuyDirectlyPopup Spawn(int notEnoughStones, string itemId, GameCost cost)
    {
        var popup = Spawn(Prototype<GrindStoneBuyDirectlyPopup>());
        // Keeps the currency of the cost but replaces its amount: 7 missing stones with a cost of
        // 9 give 7. OnConfigure and Deliver both read this field.
        popup._missing = cost with { value = notEnoughStones };
        popup._itemId = itemId;
        return popup;
    }

    protected override void OnConfigure()
    {
        // A negative index, for a resource that isn't found, becomes 0, so the tile then shows the
        // first entry of the table.
        stones.Show(Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(_missing.resource))], _missing.value);
        // Price per stone times the missing number: 7 stones at 3 make 21.
        Configure(
            Localization.GetMessageFormat("GrindStoneBuyDirectlyPopup.BuyMore", _missing),
            _missing.value * player.cache.vars.grindStoneExtraCost);
    }

    protected override void Deliver(int price)
    {
        player.ReturnCost(_missing);
        player.LogAction("buy.grind_stone_direct", new JObject
        {
            ["stone"] = _missing.value,
            ["buy_direct"] = _itemId,
            ["diamonds"] = -price,
        });
    }
}
