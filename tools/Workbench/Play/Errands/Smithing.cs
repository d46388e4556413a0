/*
 * Both errands prepare state in FindDoor that Choose relies on, so the door has to come first.
 * Amulet making notes the gold spent so far, then charges later spending to the savings and taps
 * the dearest recipe within budget. Enchanting picks the slot of the day, then follows it from the
 * hero's sheet through the item list to the enchanting popup.
 */
namespace Hexbanner.Workbench;

/// <summary>Crafts the most expensive amulets for which the player has saved.</summary>
internal sealed class AmuletMaking : Errand
{
    private static readonly int tab = CraftItemsPopup.PlaceOf(CraftingRecipeType.Amulet);

    /// <summary>All gold that the player had spent at the last tap.</summary>
    private int spentGold;

    public override int minLevel => 8;
    public override int timesADay => 4;
    public override bool isDue => savings.goldForAmulets > 0;

    protected override Component FindDoor(CityScreen city)
    {
        spentGold = player._allSpendGold;
        return city.heroButton;
    }

    protected override Component? Choose(Popup popup)
    {
        if (popup is not CraftItemsPopup smithy)
            return null;
        // Books what was spent since the last look, then moves the baseline so that nothing counts
        // twice: from 2000 to 2500 adds 500, and the next call adds 0.
        savings.spentOnAmulets += player._allSpendGold - spentGold;
        spentGold = player._allSpendGold;
        return smithy.type != CraftingRecipeType.Amulet
            ? FirstOpen(smithy.tabs.tabs[tab].button)
            : FirstOpen(smithy.GetComponentsInChildren<CraftItemsPopupItem>().Where(row => IsWithinBudget(row.recipe.cost))
                .OrderByDescending(row => row.recipe.cost.value).Select(row => row.craftButton));
    }

    /// <summary>
    /// With 1000 for amulets, 1500 gold and 800 reserved, a cost of 900 is refused because only 600
    /// would remain, while 700 passes.
    /// </summary>
    private bool IsWithinBudget(GameCost cost) =>
        cost.currency == GameCurrency.Gold && cost.value <= savings.goldForAmulets && player.gold - cost.value >= savings.reservedGold;
}

/// <summary>Enchants one of the equipped items each day.</summary>
internal sealed class Enchanting : Errand
{
    private PlayerItemSlot slot;
    private bool hasPaidDiamonds;

    public override int minLevel => 8;

    protected override Component? FindDoor(CityScreen city)
    {
        // Moves on one slot a day; the choice is stored so that a visit across midnight keeps its
        // slot.
        slot = Tables.ItemSlots[Clock.utcNow.DayOfYear % Tables.ItemSlots.Length];
        return EngineObject.FindObjectOfType<HeroButton>()?.GetComponent<QvButtonBase>();
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        HeroPopup sheet => FirstOpen(Array.Find(sheet._slots, place => place.slot == slot)?.tile.button),
        HeroItemsPopup items => FirstOpen(items.GetComponentsInChildren<HeroItemsPopupItem>()
            .Where(row => row.canUpgrade && row.item == player.GetEquippedItem(slot, player.mainEquipPreset)?.item).Select(row => row.sellButton)),
        HeroItemsRingEnchantPopup ring => FirstOpen(ring._enchantButton),
        // Diamonds are paid only once, to cover that operation.
        ItemEnchantPopup => FirstWorthwhile(popup.GetComponentsInChildren<PriceButton>()
            .Where(button => button.price.currency == GameCurrency.Gold || !hasPaidDiamonds)) is { } button ? Note(button) : null,
        _ => null,
    };

    private QvButtonBase Note(QvButtonBase button)
    {
        // Once set, the flag stays set, and from then on only buttons priced in gold are
        // considered.
        hasPaidDiamonds |= button is PriceButton { price.currency: GameCurrency.Diamonds };
        return button;
    }
}
