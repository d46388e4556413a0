namespace Hexbanner;

/// <summary>The creature store: sells each creature of the player's faction, one at a time, for diamonds.</summary>
public sealed partial class StorePopup : Popup
{
    public QvButtonBase closeButton;

    /// <summary>Opens the market.</summary>
    public QvButtonBase refillButton;

    public QvButtonBase squadButton;

    /// <summary>Layouts of the two rows. The lower row gets one more slot when the number is odd.</summary>
    public Transform slotsUp, slotsDown;

    public StoreUnitSlot slotPrototype;

    protected override void OnConfigure()
    {
        var creatures = CreatureMetadata.GetUnlockedFromFactionOrdered(Player.current.faction);
        for (var i = 0; i < creatures.Count; i++)
        {
            var slot = Instantiate(slotPrototype, i < creatures.Count / 2 ? slotsUp : slotsDown);
            slot.GetComponent<QvOpacityController>()!.opacityController = opacityController;
            slot.Configure(creatures[i], this);
        }
        closeButton.Tap = CloseHandler;
        squadButton.Tap = _ => CloseAndOpen(Prototype<ArmySelectPopup>());
        refillButton.Tap = _ => CloseAndOpen(Prototype<Shop2Popup>());
        this.Listen(Player.current.onCraftPopupOpen, _ => Close());
    }

    internal void CloseAndOpen(Popup next)
    {
        Close();
        Spawn(next);
    }
}
