/*
 * Prices the missing gold in diamonds and hands it over once bought. Spawn stores the amount and
 * its purpose, OnConfigure passes the question and the price to the base class, and Deliver adds
 * the gold and logs the trade.
 */
namespace Hexbanner;

/// <summary>Sells exactly the amount of gold that the player lacks.</summary>
public sealed class GoldBuyDirectlyPopup : BuyDirectlyPopup
{
    private int _notEnoughGold;

    protected override string purchaseType => "Gold";

    [Template("Popups/GoldBuyDirectlyPopup")]
    private static GoldBuyDirectlyPopup Template() => Kit.Popup<GoldBuyDirectlyPopup>((it, at) =>
    {
        var window = Fill(it, at, "GoldBuyDirectlyPopup.Title");
        Kit.Icon(window.content, "gold_bag", 130, "Shop");
        it.notEnoughText = Kit.Text(window.content, "", TextLook.Paper, 25);
    });

    [Example("gold-missing")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        player.AddDiamonds(340, "", "");
        CurrencyShopPopup.ShowNotEnoughGold(1350, "Footman", null);
    }

    public static GoldBuyDirectlyPopup Spawn(int notEnoughGold, string itemId)
    {
        var popup = Spawn(Prototype<GoldBuyDirectlyPopup>());
        // OnConfigure computes text and price from this field, so it has to be set before that
        // runs.
        popup._notEnoughGold = notEnoughGold;
        popup._itemId = itemId;
        return popup;
    }

    protected override void OnConfigure() => Configure(
        Localization.GetMessageFormat("GoldBuyDirectlyPopup.BuyDirect", _notEnoughGold), GetPrice(_notEnoughGold));

    /// <summary>Price in diamonds; 0 when the server defines no exchange rate.</summary>
    private static int GetPrice(int gold)
    {
        var rate = player.cache.buyingGoldDirectlyBase + player.level * player.cache.buyingGoldDirectlyStep;
        // The rate is gold per diamond and grows with the level. With base 100, step 5 and level
        // 10 it is 150, so 1350 gold cost 9 diamonds and 1351 cost 10. Without the cast, integer
        // division would drop the fraction before Ceiling could round it up.
        return rate < 1 ? 0 : (int)MathF.Ceiling((float)gold / rate);
    }

    protected override void Deliver(int price)
    {
        player.AddGold(_notEnoughGold);
        player.LogAction("buy.gold_direct", new JObject
        {
            ["gold"] = _notEnoughGold,
            ["buy_direct"] = _itemId,
            ["diamonds"] = -price,
        });
    }
}
