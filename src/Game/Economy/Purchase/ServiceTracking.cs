/*
 * Builds signed requests that differ only in their event name. Request fills one shared list of
 * fields from the server's settings, the player and the player's cache at the moment of the call,
 * so later changes to numbers such as the level don't reach a report that already exists.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>
/// Creates reports to the tracking service, if the server's settings name one. A routine sends a report by yielding it.
/// </summary>
public static class ServiceTracking
{
    public static SignedServiceRequest Install() => Request("install");
    public static SignedServiceRequest Training() => Request("training");
    public static SignedServiceRequest Register() => Request("register");
    public static SignedServiceRequest Visit() => Request("visit");

    /// <summary>
    /// Works before the player's data has loaded: the user id then comes from the cache, as it does
    /// for an id of 0, and the level is 0.
    /// </summary>
    private static SignedServiceRequest Request(string eventName)
    {
        var server = GameConfig.server;
        var player = Player.current;
        var cache = Player.current.cache;
        return new(server.trackProject, server.GetTrackServers(), server.trackSecret, "track",
        [
            ("event", eventName),
            ("uid", player is { hasContent: true, userId: not 0 } ? Write(player.userId) : cache.userId),
            ("auth", RegisterProvider.GetRegisterProvider(cache.registerType, true).trackingCode),
            ("level", Write(player.hasContent ? player.level : 0)),
            ("purchases", Write(cache.purchases)),
            ("summa", Write(cache.purchasedDiamonds)),
            ("itime", Write(Utilities.ToUnixTime(GameConfig.installationTimeUtc))),
            ("ttime", Write(Utilities.ToUnixTime(cache.newGameTimeUtc))),
            ("rtime", Write(Utilities.ToUnixTime(cache.registerTimeUtc))),
        ]);
    }

    /// <summary>
    /// The invariant culture keeps the text independent of the device's language.
    /// </summary>
    private static string Write(long number) => number.ToString(CultureInfo.InvariantCulture);
}
