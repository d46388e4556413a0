/*
 * Creates the popups for amulet crafting, item conversion and the heaven forge: each method gives
 * Make a callback that copies the arguments into the popup's fields, and returns the popup that
 * Make gives back.
 */
namespace Hexbanner;

public sealed partial class CommonUI
{
    public CraftAmuletInfoPopup MakeCraftAmuletInfoPopup(Item item, int itemLevelCraft, int itemLevelResult) =>
        Make<CraftAmuletInfoPopup>(it =>
            (it.item, it.itemLevelCraft, it.itemLevelResult) = (item, itemLevelCraft, itemLevelResult));

    public ItemConversionPopup MakeItemConversionPopup(Item item, int itemLevel, CraftingRecipe recipe) =>
        Make<ItemConversionPopup>(it => (it.item, it.itemLevel, it.recipe) = (item, itemLevel, recipe));

    public HeavenForgePopup MakeHeavenForgePopup(int type, int discount, int offerId) =>
        Make<HeavenForgePopup>(it => (it.recipeType, it.discount, it.offerId) = (type, discount, offerId));
}
