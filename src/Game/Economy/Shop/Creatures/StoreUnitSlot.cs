/*
 * Sells one creature of the store for diamonds. Configure binds the slot, and Refresh shows one of
 * three states: not met, stack full, or for sale at a price. TapSlotButton follows the same states
 * and opens the market, the leadership popup or a question; after a yes, Buy takes the diamonds,
 * adds the creature and saves.
 */
namespace Hexbanner;

/// <summary>A creature in the store. It can be bought only when the player already owns some.</summary>
public sealed class StoreUnitSlot : Component
{
    /// <summary>
    /// Prices are multiples of this number, and it is also the lowest price.
    /// </summary>
    private const int CostDivisorCeil = 5;

    public ThingTile icon;
    public QvTextMesh titleLabel;
    public QvTextMesh countLabel;
    public PriceButton slotButton;
    public CreatureMetadata creature;
    public StorePopup storePopup;

    private static Player player => Player.current;

    /// <summary>
    /// Null means that the player hasn't met the creature. An entry with amount 0 still counts as
    /// met here.
    /// </summary>
    private PlayerUnitData? data => player.GetAvaliableUnit(creature.className);

    private int owned => data?.amount ?? 0;

    private int most => creature.GetMaxCreatures(player.mainEquipPreset);

    /// <summary>
    /// Rounds the cost for the number owned up to the next step of 5: 12 becomes 15, and 0 becomes
    /// 5.
    /// </summary>
    private int price => Math.Max(CostDivisorCeil, Utilities.CeilTo(creature.GetCostDiamond(owned), CostDivisorCeil));

    public void Configure(CreatureMetadata creature, StorePopup store)
    {
        this.creature = creature;
        storePopup = store;
        icon.Show(creature);
        titleLabel.text = creature.title;
        icon.Tap = () => CommonUI.current.MakeUnitInfoPopup(creature);
        icon.button.Explain(() => creature.hint);
        slotButton.Tap = _ => TapSlotButton();
        slotButton.Explain(() => data is null ? UnmetCreature.Explain(creature) : null);
        StackRoom.Explain(countLabel, () => data is null ? null : creature);
        Refresh();
    }

    public void Refresh()
    {
        var isKnown = data is not null;
        var isFull = isKnown && owned >= most;
        icon.picture.color = isKnown ? Color.white : Color.Hex("#3A2A4E");
        countLabel.text = isKnown ? $"{owned}/{most}" : "???";
        slotButton.text = !isKnown ? UnmetCreature.GetSource(creature)
            : isFull ? Localization.GetMessage("StoreUnitSlot.ContentUnlockedMaximum4")
            : "";
        slotButton.look = isKnown && !isFull ? ButtonLook.Go : ButtonLook.Info;
        // Only a creature that can be bought gets a price; otherwise the text set above says why
        // not.
        slotButton.Set(isKnown && !isFull ? new(GameCurrency.Diamonds, price) : default);
    }

    private void TapSlotButton()
    {
        // Has to be tested first: without an entry owned is 0, which would look like a stack with
        // room.
        if (data is null)
            storePopup.CloseAndOpen(Popup.Prototype<Shop2Popup>());
        else if (owned >= most)
            NotEnoughLeadershipPopup.Spawn(creature.profession);
        else
            Ask(price);
    }

    /// <summary>
    /// The price is passed along instead of being read again, so the player pays the amount named
    /// in the question even if the stack has changed since.
    /// </summary>
    private void Ask(int price) => PromptPopup.Ask(
        Localization.GetMessageFormat("StoreUnitSlot.BuyFrom", creature.title, price), () => Buy(price));

    private void Buy(int price)
    {
        // When the payment fails nothing has been added yet, so it is enough to show the popup and
        // leave.
        if (!player.SpendDiamonds(price, "Unit", creature.className))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        player.AddUnits(creature, 1, Player.CreatureSource.Shop);
        player.LogAction("buy.unit", new JObject
        {
            ["unit"] = new JObject { ["id"] = creature.className, ["count"] = 1 },
            ["diamonds"] = -price,
        });
        player.Save(false);
        // The store can close while the question is open. A destroyed component compares equal to
        // null, and its labels must not be touched then.
        if (this != null)
            Refresh();
    }
}
