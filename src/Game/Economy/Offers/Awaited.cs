// What offers ask of the store, until it lands itself: nothing is for sale. Delete its lines then.
namespace Hexbanner;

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

// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its line here.
public partial class DiamondsOfferPopup : Popup { public void Configure(DiamondsOffer offer) { } }

public partial class BundleOfferPopup : Popup { public void Configure(BundleOffer offer) { } }

public partial class PresentBundleOfferPopup : Popup { public void Configure(PresentBundleOffer offer) { } }

public partial class ComplexBundleOfferPopup : Popup { public void Configure(ComplexBundleOffer offer) { } }

public partial class CreatureOfferPopup : Popup { public void Configure(CreatureOffer offer) { } }

public partial class CreatureChestOfferPopup : Popup { public void Configure(CreatureChestOffer offer) { } }
