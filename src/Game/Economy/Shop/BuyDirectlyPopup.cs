namespace Hexbanner;

public enum GoldBuyDirectlyResult { Unknown, Yes, No }

/// <summary>
/// Sells exactly the amount of gold or grindstones that the player lacks for a purchase, so that the purchase can continue.
/// </summary>
public abstract class BuyDirectlyPopup : Popup
{
    private const int TextWrap = 38;

    public QvButtonBase closeButton;
    public PriceButton buyButton;
    public QvTextMesh notEnoughText;

    /// <summary>What the player wants to pay, for the action log.</summary>
    protected string _itemId = "";

    private int _totalDiamonds;

    public GoldBuyDirectlyResult result { get; private set; }

    /// <summary>Called once, after the missing amount was added or the player has declined.</summary>
    public Action<BuyDirectlyPopup>? OnResult { get; set; }

    protected static Player player => Player.current;

    /// <summary>Kind of the purchase, for analytics.</summary>
    protected abstract string purchaseType { get; }

    /// <summary>Creates the window, with a button "Take it" that shows the price.</summary>
    protected static WindowFrame Fill(BuyDirectlyPopup it, Transform at, string title)
    {
        var window = Kit.Window(at, title, WindowStyle.Shop, 620);
        it.closeButton = window.close;
        it.buyButton = Kit.PriceButton(window.actions, "GoldBuyDirectlyPopup.Buy", ButtonLook.Main);
        return window;
    }

    /// <param name="price">In diamonds; 0 disables the purchase.</param>
    protected void Configure(string text, int price)
    {
        _totalDiamonds = price;
        notEnoughText.text = QvText.WrapEvenly(text, TextWrap);
        buyButton.Set(new GameCost(GameCurrency.Diamonds, price));
        buyButton.IsEnabled = price > 0;
        buyButton.Tap = _ => OnBuy();
        closeButton.Tap = CloseHandler;
    }

    /// <summary>Adds the missing amount, which has been paid.</summary>
    protected abstract void Deliver(int price);

    private void OnBuy()
    {
        if (_totalDiamonds <= 0 || result != GoldBuyDirectlyResult.Unknown)
            return;
        if (!player.SpendDiamonds(_totalDiamonds, purchaseType, _itemId))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        result = GoldBuyDirectlyResult.Yes;
        Deliver(_totalDiamonds);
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
