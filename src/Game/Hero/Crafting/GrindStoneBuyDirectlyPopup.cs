/*
 * Trades diamonds for a missing number of stones and reports how it ended. Spawn stores the
 * number, the purpose and the cost in the new popup, and OnConfigure relies on them to work out
 * the price. OnBuy takes the diamonds, notes the success, credits the stones, saves and closes.
 * OnClose is where both ways out meet: it turns an undecided result into a refusal and then calls
 * OnResult.
 */
namespace Hexbanner;

/// <summary>Sells exactly the grindstones that something lacks, so that the player can go on with it at once.</summary>
public sealed class GrindStoneBuyDirectlyPopup : Popup
{
    private const int TextWrap = 38;

    public QvButtonBase closeButton;
    public PriceButton buyButton;
    public QvTextMesh notEnoughText;
    public ThingTile stones;

    private int _notEnoughStones;
    private int _totalDiamonds;
    private string _itemId = "";
    private GameCost _cost;

    private static Player player => Player.current;

    /// <summary>
    /// Unknown means undecided. OnBuy sets Yes, and OnClose sets No if nothing was bought.
    /// </summary>
    public GoldBuyDirectlyResult result { get; private set; }

    /// <summary>Called once, after the stones have come or the player has refused.</summary>
    public Action<GrindStoneBuyDirectlyPopup>? OnResult { get; set; }

    [Template("Popups/GrindStoneBuyDirectlyPopup")]
    private static GrindStoneBuyDirectlyPopup Template() => Kit.Popup<GrindStoneBuyDirectlyPopup>((it, at) =>
    {
        var window = Kit.Window(at, "GrindStoneBuyDirectlyPopup.Title", WindowDress.Shop, 620);
        it.closeButton = window.close;
        it.stones = Kit.Tile(window.content, 130);
        it.notEnoughText = Kit.Text(window.content, "", TextLook.Paper, 25);
        it.buyButton = Kit.PriceButton(window.actions, "GoldBuyDirectlyPopup.Buy", ButtonLook.Main);
    });

    [Example("stones-missing")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        player.AddDiamonds(600, "", "");
        Spawn(7, "Enchant", new GameCost(GameCurrency.MageStone, 9));
    }

    /// <param name="itemId">What the stones are for.</param>
    /// <param name="cost">Tells the kind of the stones.</param>
    public static GrindStoneBuyDirectlyPopup Spawn(int notEnoughStones, string itemId, GameCost cost)
    {
        // The stored cost keeps its currency but takes the missing number as its value. In the
        // example a price of 9 mage stones with 7 missing becomes 7 mage stones, which is what
        // OnBuy credits.
        var popup = Spawn(Prototype<GrindStoneBuyDirectlyPopup>());
        (popup._notEnoughStones, popup._itemId, popup._cost) = (notEnoughStones, itemId, cost with { value = notEnoughStones });
        return popup;
    }

    protected override void OnConfigure()
    {
        // If a stone costs 20 diamonds extra, 7 missing stones cost 140.
        _totalDiamonds = _notEnoughStones * player.cache.vars.grindStoneExtraCost;
        // A negative index falls back to the first resource, so the lookup doesn't fail on it.
        stones.Show(Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(_cost.resource))], _notEnoughStones);
        notEnoughText.text = QvText.WrapRich(Localization.GetMessageFormat("GrindStoneBuyDirectlyPopup.BuyMore", _cost), TextWrap);
        buyButton.Set(new GameCost(GameCurrency.Diamonds, _totalDiamonds));
        // A price of 0, from no missing stones or a zero rate, can't be bought. OnBuy checks the
        // same again.
        buyButton.IsEnabled = _totalDiamonds > 0;
        buyButton.Tap = _ => OnBuy();
        closeButton.Tap = CloseHandler;
    }

    private void OnBuy()
    {
        // Once a purchase has set the result, a further tap does nothing, so the diamonds are
        // spent once.
        if (_totalDiamonds <= 0 || result != GoldBuyDirectlyResult.Unknown)
            return;
        // On failure the result stays Unknown and the popup stays open, so the player can try
        // again.
        if (!player.SpendDiamonds(_totalDiamonds, "GrindStone", _itemId))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        // Must come before Close, or OnClose would report a refusal.
        result = GoldBuyDirectlyResult.Yes;
        player.ReturnCost(_cost);
        player.LogAction("buy.grind_stone_direct", new JObject
        {
            ["stone"] = _notEnoughStones,
            ["buy_direct"] = _itemId,
            ["diamonds"] = -_totalDiamonds,
        });
        // By now the diamonds are gone and the stones credited, so the save covers the whole
        // trade.
        player.Save(false);
        Close();
    }

    protected override void OnClose()
    {
        if (result == GoldBuyDirectlyResult.Unknown)
            result = GoldBuyDirectlyResult.No;
        OnResult?.Invoke(this);
    }
}
