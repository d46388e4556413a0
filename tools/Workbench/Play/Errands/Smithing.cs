namespace Hexbanner.Workbench;

/// <summary>Makes amulets, which take most of the gold later on.</summary>
internal sealed class AmuletMaking : Errand
{
    private static readonly int tab = CraftItemsPopup.PlaceOf(CraftingRecipeType.Amulet);

    public override int minLevel => 8;

    protected override Component FindDoor(CityScreen city) => city.heroButton;

    protected override Component? Choose(Popup popup) => popup switch
    {
        CraftItemsPopup { type: not CraftingRecipeType.Amulet } smithy => FirstOpen(smithy.tabs.tabs[tab].button),
        CraftItemsPopup smithy => FirstOpen(smithy.GetComponentsInChildren<CraftItemsPopupItem>()
            .Where(row => player.Check(row.recipe.cost) && row.recipe.cost.currency == GameCurrency.Gold).Select(row => row.craftButton)),
        _ => null,
    };
}

/// <summary>Improves what the hero wears, a piece a day.</summary>
internal sealed class Enchanting : Errand
{
    private PlayerItemSlot slot;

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
        ItemEnchantPopup => FirstWorthwhile(popup.GetComponentsInChildren<PriceButton>()),
        _ => null,
    };
}
