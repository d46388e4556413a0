/*
 * Builds and caches the list of products for sale. GetShowcase returns the cached Showcase or
 * starts a new one, which the caller gets before it has loaded. Process asks the payment service
 * for the list, ReadJson turns it into products without prices, and GoogleProductsReceived fills
 * in the store's titles and prices. IsLoaded is set last, so callers have to wait for it before
 * they rely on the products.
 */
using System.Collections;
using System.Globalization;

namespace Hexbanner;

public sealed partial class IapManager
{
    private Showcase? _showcaseCache;
    private string? _showcaseCacheSession;
    private LocalizationLanguage _showcaseCacheLanguage;

    /// <summary>The products for sale, which may still be loading. While a screen shows a showcase, it isn't replaced.</summary>
    public static IapShowcase GetShowcase()
    {
        var manager = current;
        var session = Remote.remoteSessionToken;
        // The prices are texts.
        var language = Localization.currentLocale;
        if (manager._showcaseCache is { } known && manager._showcaseCacheSession == session
            && manager._showcaseCacheLanguage == language && known.isUsable)
            return known;
        manager._showcaseCacheSession = session;
        manager._showcaseCacheLanguage = language;
        manager._showcaseCache = new Showcase();
        manager._helper.StartCoroutine(manager._showcaseCache.Process(session));
        return manager._showcaseCache;
    }

    /// <summary>The payment service lists the products, and the store adds their prices.</summary>
    private sealed class Showcase : IapShowcase
    {
        private int retains;

        /// <summary>In seconds of <see cref="Time.real"/>.</summary>
        private double ExpiresOn;

        /// <summary>
        /// A showcase that is loading or retained isn't replaced for its age. A failed one that
        /// nobody retains is unusable, so the next GetShowcase tries again.
        /// </summary>
        public bool isUsable => !IsLoaded || retains > 0 || (IsSuccessful && Time.real < ExpiresOn);

        public override IRefCountObject Retain()
        {
            retains++;
            return this;
        }

        public override void Release()
        {
            if (retains == 0)
                throw new InvalidOperationException("Too many releases");
            retains--;
        }

        public IEnumerator Process(string? session)
        {
            if (session is null && SampleReplies.Find("prepare") is null)
            {
                IsLoaded = true;
                yield break;
            }
            var server = GameConfig.server;
            using var request = new SignedServiceRequest(
                server.paysProject, server.GetPaysServers(), server.paysSecret, "prepare", [("session", session)]);
            yield return request;
            try
            {
                ReadJson(request.Result);
            }
            catch (Exception error) when (RemoteError.WarnIfUnreadable(error))
            {
                // ReadJson sets IsSuccessful before it reads the products, so an exception halfway
                // has to take it back.
                IsSuccessful = false;
            }
            if (Products.Length > 0)
                GooglePlayBillingManager.current.RequestProducts(GoogleProductsReceived, [.. Products.Select(product => product.Product.Id)]);
            else
                IsLoaded = true;
        }

        private void ReadJson(JObject? reply)
        {
            if (reply is null || (reply.String("error_code") ?? "0") != "0")
                return;
            IsSuccessful = true;
            // With a cache value of 300 at second 50, the showcase is usable until second 350.
            ExpiresOn = Time.real + reply.Int("cache");
            IsAllowed = reply.Bool("billing");
            UserId = reply.String("uid");
            // The number of fields caps items_count: with 1000 in a reply of 8 fields, only the
            // indices 0 to 7 are tried. A negative count gives no products, and missing items are
            // skipped.
            Products = [.. Enumerable.Range(0, Math.Clamp(reply.Int("items_count"), 0, reply.Count))
                .Select(index => reply.String($"item_{index}")).OfType<string>().Select(ReadProduct)];
        }

        /// <summary>
        /// Reads a text such as "d100|diamonds_100|100|20": the ids of the payment service and the store, the amount and the
        /// bonus.
        /// </summary>
        private static IapShowcaseProduct ReadProduct(string text)
        {
            // The padding makes parts[3] exist for short texts: "d100" alone gives four parts, the
            // last three empty.
            string[] parts = [.. text.Split('|'), "", "", ""];
            return new(parts[0], new IapProduct(parts[1], "", "", 0, ""), ReadNumber(parts[2]), ReadNumber(parts[3]), false);
        }

        /// <summary>
        /// Only digits with a leading sign are read: "-5" gives -5, but "1,000" and the overflowing
        /// "3000000000" give 0.
        /// </summary>
        private static int ReadNumber(string text) =>
            int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0;

        /// <summary>Products that the store doesn't know stay unavailable.</summary>
        private void GoogleProductsReceived(GooglePlayBillingProduct[]? known)
        {
            foreach (var (id, title, priceText, priceValue, priceCurrency) in known ?? [])
                if (Array.FindIndex(Products, product => product.Product.Id == id) is >= 0 and var place)
                    Products[place] = Products[place] with
                    {
                        IsAvailable = true,
                        Product = new(id, title, priceText, priceValue, priceCurrency),
                    };
            // Also reached with null after a failed request, because callers wait for IsLoaded.
            // The products then stay without prices.
            IsLoaded = true;
        }
    }
}
