namespace Hexbanner;

/// <summary>Is notified whenever the shop has refreshed its slots.</summary>
public interface IShopDelegate
{
    void Refresh();
}

/// <summary>Sells a list of items for gold. Without a list it sells more creatures of the current squad.</summary>
public sealed partial class ShopPopup : Popup
{
    private const int DisplayOrders = 100;

    public Transform slots;
    public ShopPopupItemSlot slotPrototype;
    public QvButtonBase closeButton;
    public QvButtonBase armySelectButton;

    /// <summary>Set by the opener. Null entries become empty slots.</summary>
    public List<ShopItem?> items { get; } = new(Player.SquadSize);

    public IShopDelegate? shopDelegate { get; set; }

    protected override void OnConfigure()
    {
        if (items.Count == 0)
            ConfigureForPlayer();
        foreach (var item in items)
        {
            var slot = Instantiate(slotPrototype, slots);
            slot.opacityController.opacityController = opacityController;
            slot.Configure(this, item);
        }
        this.Listen(Player.current.onGoldChanged, _ => Refresh());
        closeButton.Tap = CloseHandler;
        armySelectButton.Tap = _ =>
        {
            Close();
            Spawn(Prototype<ArmySelectPopup>());
        };
    }

    /// <summary>Adds the current squad in display order: slot 0 in the middle, the next ones at its sides.</summary>
    public void ConfigureForPlayer()
    {
        for (var order = 0; order < DisplayOrders; order++)
            if (Tables.GetUnitSlotForDisplayOrder(order) is < Player.SquadSize and var slot)
                items.Add(Player.current.GetPickedUnit(slot, out _) is { } unit ? new PlayerUnitShopItem(unit) : null);
    }

    /// <summary>Ends a tutorial: after its purchase only the close button takes input.</summary>
    public void SetTutorialClose()
    {
        closeButton.ShouldReceiveInput = true;
        foreach (var slot in FindSlots())
            slot.StopInput();
    }

    private List<ShopPopupItemSlot> FindSlots() => slots.gameObject.GetComponentsInChildren<ShopPopupItemSlot>();

    public void Refresh()
    {
        foreach (var slot in FindSlots())
            slot.Refresh();
        shopDelegate?.Refresh();
    }
}
