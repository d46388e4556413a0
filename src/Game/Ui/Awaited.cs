// Popups of screens that aren't there yet: each says so in place of opening. Whoever adds the real one takes its lines away here.
namespace Hexbanner;

/// <summary>
/// Missing puts this beside a popup's component. When the object starts, it shows the alert and
/// closes the popup, so code that spawns such a popup needs no special case.
/// </summary>
internal sealed class NotYet : Component
{
    /// <summary>
    /// Shared by WhenStarted and by the static shop methods below, which show the alert without
    /// spawning a popup.
    /// </summary>
    public static void Tell() => AlertPopup.Create(Localization.GetMessage("Popups.NotYet"));

    protected override void WhenStarted()
    {
        Tell();
        // The popup is on the same object, because Missing adds both components, so the result
        // isn't null.
        GetComponent<Popup>()!.Close();
    }
}

public abstract partial class Popup
{
    /// <summary>
    /// Hands Templates a function that builds an object with just T and NotYet on it. It is named
    /// after T, and the component is added by its runtime type, so this works for any concrete
    /// popup class.
    /// </summary>
    private static T Missing<T>() where T : Popup => Templates.Of(() =>
    {
        var root = new GameObject(typeof(T).Name);
        var popup = (T)root.AddComponent(typeof(T));
        root.AddComponent<NotYet>();
        return popup;
    });
}

public partial class ItemInfoPopup : Popup
{
    public IPlayerItemData? itemData;
    public Item? item;
    public int itemLevel;
    public bool onlyBaseEffect;
}

public partial class ItemAccessoryInfoPopup : ItemInfoPopup { public int startLevelShow; public bool showParticle, showDate; }
public partial class ItemConversionPopup : ItemInfoPopup { public CraftingRecipe? recipe; }
public partial class CraftAmuletInfoPopup : Popup { public Item? item; public int itemLevelCraft, itemLevelResult; }
public partial class SocialPopup : Popup;
public partial class AuthenticateEmailPopup : Popup;
public partial class HeavenForgePopup : Popup { public int recipeType, discount, offerId; }
public partial class PvpSeasonRewardPopup : Popup { public Action? onOperationSuccess; }
public partial class Shop2Popup : Popup { public static bool s_isOpen; public Action? onLevelUp; }
public partial class ArmySelectPopup : Popup;

public partial class SwapEquipPopup : Popup
{
    public int preset, presetEquip;
    public Action? onClose;
}

public partial class HeroPopup : Popup { public static HeroPopup Spawn() => Spawn(Prototype<HeroPopup>()); }
public partial class CraftItemsPopup : Popup;
public partial class ItemResourcesBuyPopup : Popup { public static void Spawn(int index) => NotYet.Tell(); }

public partial class RewardItemConversionPopup : Popup
{
    /// <summary>
    /// Starts false, so a caller that reads it after the popup closed without an answer sees no
    /// consent.
    /// </summary>
    public bool result;

    public static RewardItemConversionPopup Create(string message, CraftingRecipeItemBase recipe, int itemLevel) =>
        Spawn(Prototype<RewardItemConversionPopup>());
}

public partial class MultiplyItemCraftPopup : Popup
{
    /// <summary>
    /// Starts at -1 and not at 0, so a popup that closed without an answer can be told from one
    /// that set 0.
    /// </summary>
    public int result = -1;
    public Action<MultiplyItemCraftPopup>? onResult;

    public static MultiplyItemCraftPopup Create(CraftingRecipe recipe, List<CraftingResourceCost> cost) =>
        Spawn(Prototype<MultiplyItemCraftPopup>());
}

public partial class DiamondShopPopup : Popup
{
    /// <summary>
    /// Just informs the player and doesn't lead on to the shop.
    /// </summary>
    public static void ShowNotEnough() => AlertPopup.Create(Localization.GetMessage("DiamondShopPopup.NotEnoughDiamonds"));
    public static void SpawnDiamondShop() => NotYet.Tell();
}

public partial class CurrencyShopPopup : Popup
{
    /// <summary>
    /// The button of PlayerGoldBar ends here, so a tap on it gives the alert.
    /// </summary>
    public static void SpawnGoldShop() => NotYet.Tell();

    /// <summary>
    /// Shows an alert and returns at once. onSuccess isn't called, so the caller can't rely on it
    /// to continue.
    /// </summary>
    public static void ShowNotEnoughGold(int notEnoughGold, string itemId, Action? onSuccess) =>
        AlertPopup.Create(Localization.GetMessage("CurrencyShopPopup.NotEnoughGold"));

    /// <summary>
    /// Behaves like ShowNotEnoughGold, but with the general message about missing resources.
    /// </summary>
    public static void ShowNotEnoughGrindStones(int notEnoughStones, string itemId, GameCost cost, Action? onSuccess) =>
        AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
}

/// <summary>
/// Opens the store's page; the update itself happens outside the game.
/// </summary>
public static class UpdateGameScreen { public static void LaunchUpdate() => PlatformUtilities.OpenStorePage(); }
