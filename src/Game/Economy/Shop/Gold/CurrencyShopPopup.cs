namespace Hexbanner;

/// <summary>The gold shop. Its static methods handle every "not enough gold" or "not enough grindstones".</summary>
public sealed partial class CurrencyShopPopup : Popup
{
    public QvButtonBase? closeButton;
    public List<CurrencyShopSlot> shopSlots = [];
    public List<CurrencyShopLot> shopLots = [];

    public static CurrencyShopPopup SpawnGoldShop() => Spawn(Templates.Load<CurrencyShopPopup>("Popups/GoldShopPopup")!);

    /// <param name="itemId">What the gold is for.</param>
    /// <param name="onSuccess">Called when the player has bought the missing amount directly.</param>
    public static void ShowNotEnoughGold(int notEnoughGold, string itemId, Action? onSuccess)
    {
        if (Player.current.cache.buyingGoldDirectly)
            GoldBuyDirectlyPopup.Spawn(notEnoughGold, itemId).OnResult = popup =>
            {
                if (popup.result == GoldBuyDirectlyResult.Yes)
                    onSuccess?.Invoke();
            };
        else if (!IapManager.CanMakePayments)
            AlertPopup.Create(Localization.GetMessage("CurrencyShopPopup.NotEnoughGold"));
        else
            PromptPopup.Ask(Localization.GetMessage("CurrencyShopPopup.NotEnoughGold2"), () => SpawnGoldShop());
    }

    /// <inheritdoc cref="ShowNotEnoughGold"/>
    public static void ShowNotEnoughGrindStones(int notEnoughStones, string itemId, GameCost cost, Action? onSuccess) =>
        GrindStoneBuyDirectlyPopup.Spawn(notEnoughStones, itemId, cost).OnResult = popup =>
        {
            if (popup.result == GoldBuyDirectlyResult.Yes)
                onSuccess?.Invoke();
        };

    protected override void OnCreate()
    {
        base.OnCreate();
        if (closeButton != null)
            closeButton.Tap = CloseHandler;
    }

    protected override void OnConfigure() => ConfigureSlots();

    /// <summary>Slots without a pack, and packs without a slot, are ignored.</summary>
    public void ConfigureSlots()
    {
        foreach (var (slot, lot) in shopSlots.Zip(shopLots))
            slot.Configure(lot);
    }
}
