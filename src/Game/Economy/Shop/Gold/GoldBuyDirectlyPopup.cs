namespace Hexbanner;

public enum GoldBuyDirectlyResult { Unknown, Yes, No }

/// <summary>Sells exactly the gold that something lacks, so that the player can go on with it at once.</summary>
public sealed partial class GoldBuyDirectlyPopup : Popup
{
    private const int TextWrap = 38;

    public QvButtonBase closeButton;
    public QvButtonBase buyButton;
    public QvTextMesh notEnoughText;

    /// <summary>The price on the button.</summary>
    public QvTextMesh buyButtonText;

    private int _notEnoughGold;
    private int _totalDiamonds;
    private string _itemId = "";

    public GoldBuyDirectlyResult result { get; private set; }

    /// <summary>Called once, after the gold has come or the player has refused.</summary>
    public Action<GoldBuyDirectlyPopup>? OnResult { get; set; }

    private static Player player => Player.current;

    public static GoldBuyDirectlyPopup Spawn(int notEnoughGold, string itemId)
    {
        var popup = Spawn(Prototype<GoldBuyDirectlyPopup>());
        popup._notEnoughGold = notEnoughGold;
        popup._itemId = itemId;
        return popup;
    }

    protected override void OnConfigure()
    {
        _totalDiamonds = GetPrice(_notEnoughGold);
        notEnoughText.text = QvText.WrapRich(
            Localization.GetMessageFormat("GoldBuyDirectlyPopup.BuyDirect", _notEnoughGold), TextWrap);
        buyButtonText.text = _totalDiamonds.ToString();
        buyButton.IsEnabled = _totalDiamonds > 0;
        closeButton.Tap = _ => Finish(GoldBuyDirectlyResult.No);
        buyButton.Tap = _ => OnBuy();
    }

    /// <summary>In diamonds; 0 when the server names no rate, and so sells none.</summary>
    private static int GetPrice(int gold)
    {
        var rate = player.cache.buyingGoldDirectlyBase + player.level * player.cache.buyingGoldDirectlyStep;
        return rate < 1 ? 0 : (int)MathF.Ceiling((float)gold / rate);
    }

    private void OnBuy()
    {
        if (_totalDiamonds <= 0 || result != GoldBuyDirectlyResult.Unknown)
            return;
        if (!player.SpendDiamonds(_totalDiamonds, "Gold", _itemId))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        player.AddGold(_notEnoughGold);
        player.LogAction("buy.gold_direct", new JObject
        {
            ["gold"] = _notEnoughGold,
            ["buy_direct"] = _itemId,
            ["diamonds"] = -_totalDiamonds,
        });
        player.Save(false);
        Finish(GoldBuyDirectlyResult.Yes);
    }

    private void Finish(GoldBuyDirectlyResult answer)
    {
        if (result == GoldBuyDirectlyResult.Unknown)
            result = answer;
        var report = OnResult;
        OnResult = null;
        report?.Invoke(this);
        Close();
    }
}
