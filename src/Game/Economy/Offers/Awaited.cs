// What offers ask of the store and the city, until these land themselves: nothing is for sale. Delete this file then.
namespace Hexbanner;

public sealed class OfferBarSlot : Component;

public readonly record struct IapShowcaseProduct(string Id, bool IsAvailable);

public sealed class IapShowcase
{
    public bool IsLoaded => true;
    public bool IsSuccessful => false;
    public bool IsAllowed => false;
    public IapShowcaseProduct[] Products => [];
}

public static class IapManager
{
    public static bool CanMakePayments => false;
    public static IapShowcase GetShowcase() => new();
    public static void Activate() { }
}

public partial class DiamondShopPopup : Popup
{
    public static void ShowNotEnough() => AlertPopup.Create(Localization.GetMessage("DiamondShopPopup.NotEnoughDiamonds"));
    public static void SpawnDiamondShop() => NotYet.Tell();
}

public partial class BattlepassOfferPopup : Popup
{
    public JArray? availableData, potentialData;
    public JObject? offerData;
    public Action? action;
}
