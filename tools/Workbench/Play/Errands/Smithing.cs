namespace Hexbanner.Workbench;

/// <summary>Crafts amulets.</summary>
internal sealed class AmuletMaking : Errand
{
    private static readonly int tab = CraftItemsPopup.PlaceOf(CraftingRecipeType.Amulet);

    public override int minLevel => 8;

    protected override Component FindDoor(CityScreen city) => city.heroButton;

    protected override Component? Choose(Popup popup) => popup switch
    {
        CraftItemsPopup { type: not CraftingRecipeType.Amulet } smithy => FirstOpen(smithy.tabs.tabs[tab].button),
        CraftItemsPopup smithy => FirstOpen(smithy.GetComponentsInChildren<CraftItemsPopupItem>()
            .Where(row => player.Check(row.recipe.cost) && row.recipe.cost.currency == GameCurrency.Gold && savings.Allows(row.recipe.cost)).Select(row => row.craftButton)),
        _ => null,
    };
}

/// <summary>Enchants one of the equipped items each day.</summary>
internal sealed class Enchanting : Errand
{
    private PlayerItemSlot slot;
    private bool hasPaidDiamonds;

    public override int minLevel => 8;

    protected override Component? FindDoor(CityScreen city)
    {
        slot = Tables.ItemSlots[Clock.utcNow.DayOfYear % Tables.ItemSlots.Length];
        return EngineObject.FindObjectOfType<HeroButton>()?.GetComponent<QvButtonBase>();
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        HeroPopup sheet => FirstOpen(Array.Find(sheet.slots, place => place.slot == slot)?.tile.button),
        HeroItemsPopup items => FirstOpen(items.GetComponentsInChildren<HeroItemsPopupItem>()
            .Where(row => row.canUpgrade && row.item == player.GetEquippedItem(slot, player.mainEquipPreset)?.item).Select(row => row.sellButton)),
        HeroItemsRingEnchantPopup ring => FirstOpen(ring.enchantButton),
        // Diamonds are paid only once, to cover that operation.
        ItemEnchantPopup => FirstWorthwhile(popup.GetComponentsInChildren<PriceButton>()
            .Where(button => button.price.currency == GameCurrency.Gold || !hasPaidDiamonds)) is { } button ? Note(button) : null,
        _ => null,
    };

    private QvButtonBase Note(QvButtonBase button)
    {
        hasPaidDiamonds |= button is PriceButton { price.currency: GameCurrency.Diamonds };
        return button;
    }
}
