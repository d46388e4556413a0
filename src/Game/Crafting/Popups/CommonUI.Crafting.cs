/*
 * Opens crafting popups by passing Make a callback that copies the arguments into the popup's
 * public fields.
 */
namespace Hexbanner;

public sealed partial class CommonUI
{
    /// <summary>
    /// The popup compares the two levels: a result above the ordered one gets the upgrade sound and
    /// an extra word in the text.
    /// </summary>
    public CraftAmuletInfoPopup MakeCraftAmuletInfoPopup(Item item, int itemLevelCraft, int itemLevelResult) =>
        Make<CraftAmuletInfoPopup>(it =>
        {
            it.item = item;
            it.itemLevelCraft = itemLevelCraft;
            it.itemLevelResult = itemLevelResult;
        });

    public ItemConversionPopup MakeItemConversionPopup(Item item, int itemLevel, CraftingRecipe recipe) =>
        Make<ItemConversionPopup>(it =>
        {
            it.item = item;
            it.itemLevel = itemLevel;
            it.recipe = recipe;
        });

    public HeavenForgePopup MakeHeavenForgePopup(int type, int discount, int offerId) =>
        Make<HeavenForgePopup>(it =>
        {
            it.recipeType = type;
            it.discount = discount;
            it.offerId = offerId;
        });
}
