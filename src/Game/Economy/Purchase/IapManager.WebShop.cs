using System.Collections;
using System.Globalization;

namespace Hexbanner;

// Links to the game's web shop, which some players use instead of the store.
public sealed partial class IapManager
{
    /// <summary>The receiver's id in the web shop.</summary>
    /// <param name="receiver">0 for the player himself.</param>
    public static string GetExternalReceiver(int receiver) => GameConfig.server.displayName
        + (receiver == 0 ? Player.current.cache.userId : receiver.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether the web shop replaces the store for this product on this platform.</summary>
    public static bool ShouldRedirectExternalShop(string productId, IapShowcaseProduct[] products) =>
        Player.current.cache.vars.externalShopPlatforms is { } platforms
        && platforms.Any(platform => platform.Int(-1) == (int)PlatformUtilities.GetPlatform())
        && Array.Exists(products, shown => shown.Product.Id == productId && shown.Product.PriceCurrency == IapPurchase.ExternalCurrency);

    /// <summary>Opens the web shop on the page of the goods. False when it doesn't sell them.</summary>
    /// <param name="tag">The name of the goods, used when there is no promo code.</param>
    public static bool RedirectExternalShop(string? tag, string? promo, int receiver)
    {
        var status = Player.current.cache.vars.externalShopIngameStatus;
        if (status is not (0 or 1) || (string.IsNullOrEmpty(promo) && string.IsNullOrEmpty(tag)))
            return false;
        var page = status == 1 ? GameConfig.gameShopPaymentUrl : GameConfig.gameShopUrl;
        current._helper.StartCoroutine(current.Open(new ShopLink(page, receiver, promo, tag, status)));
        return true;
    }

    /// <summary>Offers the web shop after a failed purchase. False where there is none.</summary>
    public static bool TryResolvePurchaseProblem(string? tag, string? promo, int receiver)
    {
        if (GameConfig.purchaseExternalLocale is not { } languages
            || !(languages.Contains(Localization.GetSystemLanguageCode())
                || languages.Contains(Localization.GetLanguageCode(Localization.currentLocale) ?? "")))
            return false;
        PromptPopup.Create(Localization.GetMessage("IapManager.PurchIssues"), 1.2f, 1.2f).onResult = answered =>
        {
            if (answered.result != PromptPopupResult.Yes)
                return;
            var vars = Player.current.cache.vars;
            var page = vars.ignoreShopInfo ? GameConfig.gameShopUrl : GameConfig.gameUrl;
            var link = vars.allowExternalParams ? new ShopLink(page, receiver, promo, tag, null) : new ShopLink(page, 0, null, null, null);
            current._helper.StartCoroutine(current.Open(link, promo));
        };
        return true;
    }

    private IEnumerator Open(ShopLink link, string? promo = null)
    {
        promo ??= link.promo;
        if (Player.current.cache.vars.showOfferPromo && !string.IsNullOrEmpty(promo))
        {
            var prompt = PromptPopup.Create(Localization.GetMessageFormat("IapManager.ShowOfferCode", promo), 1, 1);
            yield return prompt.WaitForResult();
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        var loading = LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0.5f, 1);
        yield return PlatformExtrasManager.current.GoogleAdvertisementId();
        if (loading != null)
            loading.Close();
        Player.current.LogAction("purchase.externalAttempt", new JObject
        {
            ["promo"] = link.promo,
            ["action"] = link.action,
            ["status"] = link.status,
        });
        Player.current.Save(false);
        PlatformUtilities.OpenUrl(link.Write(PlatformExtrasManager.current.googleAdid));
    }

    /// <summary>
    /// A link to the web shop, with a promo code or else an action. Without either, it leads to the start page.
    /// </summary>
    internal readonly struct ShopLink(string page, int receiver, string? promo, string? action, int? status)
    {
        public readonly string promo = promo ?? "";
        public readonly string action = string.IsNullOrEmpty(promo) ? action ?? "" : "";
        public readonly string status = status?.ToString(CultureInfo.InvariantCulture) ?? "";

        public string Write(string advertisingId)
        {
            var fields = new List<string>();
            if (promo != "" || action != "")
            {
                fields.Add("uid=" + Uri.EscapeDataString(GetExternalReceiver(receiver)));
                fields.Add(promo != "" ? "promo=" + Uri.EscapeDataString(promo) : "action=" + Uri.EscapeDataString(action));
                if (status != "")
                    fields.Add("status=" + status);
            }
            if (advertisingId != "")
                fields.Add("adid=" + Uri.EscapeDataString(advertisingId));
            return fields.Count == 0 ? page : $"{page}{(page.Contains('?') ? '&' : '?')}{string.Join('&', fields)}";
        }
    }
}
