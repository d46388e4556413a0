namespace Hexbanner;

/// <summary>Is told whenever something in the shop has changed.</summary>
public interface IShopDelegate
{
    void Refresh();
}

/// <summary>Sells for gold what it is given; by itself, more of those who march in the current squad.</summary>
public sealed partial class ShopPopup : Popup
{
    private const int DisplayOrders = 100;

    public Transform slots;
    public ShopPopupItemSlot slotPrototype;
    public QvButtonBase closeButton;
    public QvButtonBase armySelectButton;

    /// <summary>Set by who opens the shop. Entries can be missing.</summary>
    public List<ShopItem?> items { get; } = new(Player.SquadSize);

    public IShopDelegate? shopDelegate { get; set; }

    /// <summary>While something is being delivered or explained, taps do nothing.</summary>
    public int lockCount { get; set; }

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
        closeButton.Tap = CloseHandler;
        armySelectButton.Tap = _ =>
        {
            Close();
            Spawn(Prototype<ArmySelectPopup>());
        };
    }

    /// <summary>The first of the squad stands in the middle, the next ones at its sides.</summary>
    public void ConfigureForPlayer()
    {
        for (var order = 0; order < DisplayOrders; order++)
            if (Tables.GetUnitSlotForDisplayOrder(order) is < Player.SquadSize and var slot)
                items.Add(Player.current.GetPickedUnit(slot, out _) is { } unit ? new PlayerUnitShopItem(unit) : null);
    }

    /// <summary>A lesson has had its purchase: only the way out answers now.</summary>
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
