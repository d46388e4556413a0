// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
namespace Hexbanner;

public partial class ItemConversionPopup : ItemInfoPopup { public CraftingRecipe? recipe; }

public partial class CraftAmuletInfoPopup : Popup { public Item? item; public int itemLevelCraft, itemLevelResult; }

public partial class HeavenForgePopup : Popup { public int recipeType, discount, offerId; }

public partial class CraftItemsPopup : Popup { public CraftingRecipeType type = CraftingRecipeType.Weapon; }

public partial class ItemResourcesBuyPopup : Popup { public static void Spawn(int index) => NotYet.Tell(); }

public partial class RewardItemConversionPopup : Popup
{
    public bool result;

    public static RewardItemConversionPopup Create(string message, CraftingRecipeItemBase recipe, int itemLevel) =>
        Spawn(Prototype<RewardItemConversionPopup>());
}

public partial class MultiplyItemCraftPopup : Popup
{
    public int result = -1;
    public Action<MultiplyItemCraftPopup>? onResult;

    public static MultiplyItemCraftPopup Create(CraftingRecipe recipe, List<CraftingResourceCost> cost) =>
        Spawn(Prototype<MultiplyItemCraftPopup>());
}

public partial class MultiplyItemSendPopup : Popup
{
    /// <summary>How many to send; -1 when the player has changed his mind.</summary>
    public int result = -1;

    public Action<MultiplyItemSendPopup>? onResult;

    public static MultiplyItemSendPopup Create(string resourceId, int max) => Spawn(Prototype<MultiplyItemSendPopup>());
}

public partial class GrindStoneBuyDirectlyPopup : Popup
{
    public GoldBuyDirectlyResult result { get; private set; }

    /// <summary>Called once, after the stones have come or the player has refused.</summary>
    public Action<GrindStoneBuyDirectlyPopup>? OnResult { get; set; }

    public static GrindStoneBuyDirectlyPopup Spawn(int notEnoughStones, string itemId, GameCost cost) =>
        Spawn(Prototype<GrindStoneBuyDirectlyPopup>());
}

/// <summary>Lets the player choose what to craft.</summary>
public partial class CraftPopup : Popup
{
    public CraftItemsPopup OpenCraftingCategory(CraftingRecipeType type)
    {
        Close();
        var list = Spawn(Prototype<CraftItemsPopup>());
        list.type = type;
        return list;
    }
}
