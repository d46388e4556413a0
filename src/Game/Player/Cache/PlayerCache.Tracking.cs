/*
 * Keeps the attribution values and converts them to and from the "tracking" object of the stored
 * record. They lie outside the status, so neither a status of the server nor the restoring after a
 * failed one changes them. FromJson and Reset in the main part call the reading, and ToJson calls
 * the writing.
 */
namespace Hexbanner;

/// <summary>Attribution: the campaign or link through which the player found the game.</summary>
public sealed partial class PlayerCache
{
    public bool trackingReported { get; set; }
    public TrackingValue trackingStore { get; set; }
    public TrackingValue trackingSource { get; set; }
    public TrackingValue trackingFriend { get; set; }
    public TrackingValue trackingExtra { get; set; }
    public TrackingValue trackingUrl { get; set; }
    public TrackingValue trackingChannel { get; set; }
    public string? trackingInstallationId { get; set; }
    public TrackingValue trackingRawReferrer { get; set; }

    /// <summary>
    /// Passes no present values as fallbacks, unlike the reading of a status: a missing key doesn't
    /// keep what was there. Reset relies on this when it passes null.
    /// </summary>
    private void ReadTracking(JObject? tracking)
    {
        trackingReported = tracking.Bool("reported");
        trackingStore = TrackingValue.FromJson(tracking.Value("store"));
        trackingSource = TrackingValue.FromJson(tracking.Value("source"));
        trackingFriend = TrackingValue.FromJson(tracking.Value("friend"));
        trackingExtra = TrackingValue.FromJson(tracking.Value("extra"));
        trackingUrl = TrackingValue.FromJson(tracking.Value("url"));
        trackingChannel = TrackingValue.FromJson(tracking.Value("channel"));
        trackingInstallationId = tracking.String("installationId");
        trackingRawReferrer = TrackingValue.FromJson(tracking.Value("rawReferrer"));
    }

    /// <summary>
    /// The keys lack the prefix of the properties and must match those in ReadTracking.
    /// </summary>
    private JObject TrackingToJson() => new()
    {
        ["reported"] = trackingReported,
        ["store"] = trackingStore.ToJson(),
        ["source"] = trackingSource.ToJson(),
        ["friend"] = trackingFriend.ToJson(),
        ["extra"] = trackingExtra.ToJson(),
        ["url"] = trackingUrl.ToJson(),
        ["channel"] = trackingChannel.ToJson(),
        ["installationId"] = trackingInstallationId,
        ["rawReferrer"] = trackingRawReferrer.ToJson(),
    };
}
