namespace Hexbanner;

/// <summary>The shop of a place on the map: a few creatures for gold, until they are gone.</summary>
public sealed partial class CreaturesShopPopup : Popup
{
    public QvButtonBase closeButton;
    public QvTextMesh infoLabel;
    public CreaturesShopUnitSlot refillSlotPrototype;

    /// <summary>Layout in which the slots are created.</summary>
    public Transform refillSlots;

    /// <summary>The stock, shared with <see cref="shopEvent"/>. Entries can be null.</summary>
    public InfoCreature?[] creatures { get; set; } = [];

    public ShopEventBase shopEvent { get; set; } = null!;

    protected override void OnConfigure()
    {
        if (shopEvent == null)
        {
            Log.Warning("There is no shop to show");
            Close();
            return;
        }
        closeButton.Tap = _ =>
        {
            shopEvent.RefreshState();
            Close();
        };
        OnChangeStateShop();
        foreach (var offer in creatures)
        {
            var slot = Instantiate(refillSlotPrototype, refillSlots);
            slot.GetComponent<QvOpacityController>()!.opacityController = opacityController;
            slot.OnChangeStateShop = OnChangeStateShop;
            slot.Configure(offer, shopEvent);
        }
    }

    public void OnChangeStateShop() => infoLabel.text = Localization.GetMessage(
        shopEvent.isEmptyShop ? "CreaturesShopPopup.UnitsSold" : "CreaturesShopPopup.CommonBottomText2");
}
