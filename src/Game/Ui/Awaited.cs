// The popups that the game's data opens, until they land themselves: these close at once. Delete this file then.
using System.Collections;

namespace Hexbanner;

public partial class Popup
{
    protected static T Open<T>() where T : Popup, new()
    {
        var popup = new GameObject(typeof(T).Name).AddComponent<T>();
        Destroy(popup.gameObject);
        return popup;
    }

    public void Close() => Destroy(gameObject);
}

public sealed class AlertPopup : Popup
{
    public static AlertPopup Create(string message) => Open<AlertPopup>();
    public static AlertPopup Create(float z, string message) => Open<AlertPopup>();
}

public sealed class PromptPopup : Popup
{
    public int result;
    public Action<PromptPopup>? onResult;
    public static PromptPopup Create(string message, float startScaleX, float startScaleY) => Open<PromptPopup>();
    public static PromptPopup Create(float z, string message) => Open<PromptPopup>();
    public IEnumerator WaitForResult() { yield break; }
}

public sealed class LoadingPopup : Popup
{
    public static LoadingPopup Create(string message, float waitTime, float minimumShowTime) => Open<LoadingPopup>();
}

public partial class InfoPopup { public static InfoPopup Create() => Open<InfoPopup>(); }
public sealed class HeroPopup : Popup { public static HeroPopup Spawn() => Open<HeroPopup>(); }
public sealed class CraftItemsPopup : Popup;
public sealed class ItemResourcesBuyPopup : Popup { public static void Spawn(int index) { } }

public sealed class RewardItemConversionPopup : Popup
{
    public bool result;
    public static RewardItemConversionPopup Create(string message, CraftingRecipeItemBase recipe, int itemLevel) =>
        Open<RewardItemConversionPopup>();
}

public sealed class MultiplyItemCraftPopup : Popup
{
    public int result = -1;
    public Action<MultiplyItemCraftPopup>? onResult;
    public static MultiplyItemCraftPopup Create(CraftingRecipe recipe, List<CraftingResourceCost> cost) => Open<MultiplyItemCraftPopup>();
}

public partial class DiamondShopPopup { public static void ShowNotEnough() { } }

public static class CurrencyShopPopup
{
    public static void ShowNotEnoughGold(int notEnoughGold, string itemId, Action? onSuccess) { }
    public static void ShowNotEnoughGrindStones(int notEnoughStones, string itemId, GameCost cost, Action? onSuccess) { }
}

public sealed partial class CommonUI
{
    public static readonly CommonUI current = new();
    public Color darkText = new(0.23f, 0.1f, 0.01f);
    public Color? GetRarenessColor(CreatureRareness rareness, bool darkOnLight) => null;
    public InfoPopup MakeItemConversionPopup(IPlayerItemData? item, int itemLevel, CraftingRecipeItemBase recipe) => InfoPopup.Create();
    public InfoPopup MakeItemInfoPopup(IPlayerItemData? itemData, Item item, int itemLevel, bool onlyBaseEffect) => InfoPopup.Create();
    public InfoPopup MakeCraftAmuletInfoPopup(Item item, int itemLevelCraft, int itemLevelResult) => InfoPopup.Create();
    public InfoPopup MakeItemAccessoryInfoPopup(IPlayerItemData? itemData, Item item, int itemLevel, bool showParticle, int minLevel) => InfoPopup.Create();
    public InfoPopup MakeItemAccessoryInfoPopup(IPlayerItemData? itemData, Item item, bool allLevels) => InfoPopup.Create();
}
