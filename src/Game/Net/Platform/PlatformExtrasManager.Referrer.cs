/*
 * Takes campaign data from two entry points, the store's referrer text and the attribution
 * plugin's data, and merges it into the tracking values of the current player's cache. Both take
 * the same path: a Take method maps the names of its source to cache fields and passes each value
 * through Process, which lets the higher priority win. One flag gathers whether a field has
 * changed, and from it ReportCampaign decides whether to save the cache and start a report. The
 * event is logged afterwards, even if nothing was sent.
 */
namespace Hexbanner;

// Where the installation came from: the referrer of the store link, and the data of the attribution plugin.
public sealed partial class PlatformExtrasManager
{
    private const int ReferrerPriority = 1;
    private const int AttributionPriority = 2;
    private const string DefaultStore = "gplay";

    /// <summary>Values that the store's referrer service returns on failure.</summary>
    private static readonly string[] referrerErrors = ["NULL_CONTEXT", "SERVICE_UNAVAILABLE", "FEATURE_NOT_SUPPORTED", "EXCEPTION"];

    /// <summary>The install referrer, a query string; empty if the device knows none.</summary>
    public static string GetReferrer() => NativePluginManager.TryCall(Extras, "getReferrer", out var text) ? text.String() ?? "" : "";

    /// <summary>The parsed install referrer; null without one.</summary>
    public static Dictionary<string, string>? GetReferrerParameters() =>
        GetReferrer() is var referrer && string.IsNullOrWhiteSpace(referrer) ? null : ParseReferrer(referrer, out _);

    /// <summary>Parses a referrer; null if it has no known key.</summary>
    public static Dictionary<string, string>? ParseReferrer(string referrer, out string? store)
    {
        store = null;
        Dictionary<string, string>? found = null;
        foreach (var pair in referrer.Split('&'))
        {
            // Only the first '=' splits, so "utm_term=a=b" gives the value "a=b". A part without
            // '=' is skipped.
            if (pair.Split('=', 2) is not [var name, var text])
                continue;
            // Unescaping comes after splitting, so an escaped '&' or '=' stays within its text.
            name = Uri.UnescapeDataString(name);
            text = Uri.UnescapeDataString(text);
            // Two names share the key "source"; if a referrer has both, the later one wins.
            var key = name switch
            {
                "store" or "utm_medium" => "source",
                "utm_content" => "friend",
                "utm_source" => "extra",
                "utm_term" => "url",
                "utm_campaign" => "channel",
                _ => null,
            };
            if (key is null)
                continue;
            (found ??= [])[key] = text;
            store = name == "store" ? text : DefaultStore;
        }
        return found;
    }

    /// <summary>Returns the value with the higher priority, or the newer one if both are equal.</summary>
    public static TrackingValue Process(TrackingValue current, string? value, int priority, ref bool changed)
    {
        var candidate = new TrackingValue(value, priority);
        // A missing or equal value keeps the current one together with its priority. Once a value
        // of priority 2 is stored, one of priority 1 is refused, while a different one of priority
        // 2 replaces it. The flag is set but never cleared here, so a single variable can serve a
        // series of calls.
        if (candidate.value is null || candidate.value == current.value || candidate.GetPriority() < current.GetPriority())
            return current;
        changed = true;
        return candidate;
    }

    public static void OnReferrerReceived(string? referrer)
    {
        if (string.IsNullOrEmpty(referrer))
            return;
        // An error value is logged but neither merged nor reported.
        var isReported = !referrerErrors.Contains(referrer) && ReportCampaign(TakeReferrer(referrer));
        Player.current.LogAction("referrer.android", new JObject { ["referrer"] = referrer, ["reportCampaign"] = isReported });
    }

    /// <param name="attribution">Null if the service has no data.</param>
    public static void AttributionCallback(JObject? attribution)
    {
        var entry = new JObject();
        if (attribution is null)
            entry["attribution"] = "null";
        foreach (var key in attribution is null ? [] : (string[])
            ["adid", "network", "adgroup", "campaign", "creative", "clickLabel", "trackerName", "trackerToken"])
            entry["attribution-" + key] = attribution.String(key) is { } text && !string.IsNullOrWhiteSpace(text) ? text : "";
        entry["reportCampaign"] = attribution is not null && ReportCampaign(TakeAttribution(attribution));
        Player.current.LogAction("referrer.adjust", entry);
    }

    /// <returns>Whether a value has changed.</returns>
    private static bool TakeReferrer(string referrer)
    {
        var cache = Player.current.cache;
        var changed = false;
        // The whole text is stored too, so a new referrer can count as a change even if it has no
        // known key.
        cache.trackingRawReferrer = Process(cache.trackingRawReferrer, referrer, ReferrerPriority, ref changed);
        var found = ParseReferrer(referrer, out var store);
        cache.trackingSource = Merge(cache.trackingSource, "source");
        cache.trackingFriend = Merge(cache.trackingFriend, "friend");
        cache.trackingExtra = Merge(cache.trackingExtra, "extra");
        cache.trackingUrl = Merge(cache.trackingUrl, "url");
        cache.trackingChannel = Merge(cache.trackingChannel, "channel");
        // A different installation id forces a report even if the campaign values are the same.
        if (cache.trackingInstallationId != GameConfig.installationId)
        {
            cache.trackingInstallationId = GameConfig.installationId;
            changed = true;
        }
        cache.trackingStore = Process(cache.trackingStore, store, ReferrerPriority, ref changed);
        return changed;

        // Without a known key the dictionary is null, so the merge gets a null value and keeps the
        // current one.
        TrackingValue Merge(TrackingValue current, string key) =>
            Process(current, found?.GetValueOrDefault(key), ReferrerPriority, ref changed);
    }

    /// <summary>
    /// Fills the same fields as the referrer, except the friend, but with the higher priority, so
    /// its values win whichever source answers first.
    /// </summary>
    private static bool TakeAttribution(JObject attribution)
    {
        var cache = Player.current.cache;
        var changed = false;
        cache.trackingSource = Merge(cache.trackingSource, "network");
        cache.trackingExtra = Merge(cache.trackingExtra, "creative");
        cache.trackingUrl = Merge(cache.trackingUrl, "adgroup");
        cache.trackingChannel = Merge(cache.trackingChannel, "campaign");
        return changed;

        TrackingValue Merge(TrackingValue current, string key) =>
            Process(current, attribution.String(key), AttributionPriority, ref changed);
    }

    /// <summary>Sends the changed values to the server. Returns false if there are none, or without a connection.</summary>
    private static bool ReportCampaign(bool changed)
    {
        var player = Player.current;
        // Unchanged values are sent again as long as no report of them has succeeded.
        if (!changed && player.cache.trackingReported)
            return false;
        // Saved as unreported before the request, so that after a lost connection or an early exit
        // a later call tries again.
        player.cache.trackingReported = false;
        SaveManager.SaveCache(player);
        if (!player.isOnline)
            return false;
        Remote.ReportCampaignInfo().OnCompleted(report =>
        {
            // The answer comes later, so it goes to the player captured above, even if another one
            // is current by then.
            player.cache.trackingReported = report.status == RemoteRequestStatus.OK;
            SaveManager.SaveCache(player);
        });
        // True means that the request has started, not that the server has accepted it.
        return true;
    }
}
