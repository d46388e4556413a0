using System.Net;
using System.Net.Sockets;

namespace Hexbanner.Server;

/// <summary>
/// Limits how often each address can send a request. An action allows so many an hour (<see cref="ActionAttribute.PerHour"/>): all at once, or
/// evenly. The counts are in memory only.
/// </summary>
internal sealed class AddressLimits(TimeProvider clock)
{
    private const int LeastCleanUp = 10_000;
    private const int SocketsPerHour = 2000;

    /// <summary>A player in a live battle sends about 50.</summary>
    private const int MessagesPerMinute = 12_000;

    /// <summary>The length of a form in bytes up to which any number can arrive at the same time. Hardly any save is longer.</summary>
    public const int ShortUpload = 100_000;

    /// <summary>The number of longer forms from one address at the same time. The server keeps them in memory until it has answered.</summary>
    private const int MaxUploads = 10;

    /// <summary>
    /// The number of connections from one address at the same time. Each can hold a short form or a socket, which the server keeps in memory. A
    /// game needs one or two.
    /// </summary>
    private const int MaxConnections = 300;

    /// <summary>
    /// The length of the part of an IPv6 address that one household shares. Providers give most households 256 networks, and a device can use
    /// addresses of all of them.
    /// </summary>
    private const int NetworkBytes = 7;

    private static readonly TimeSpan hour = TimeSpan.FromHours(1), minute = TimeSpan.FromMinutes(1);

    /// <summary>When each address may again send as many requests as if it had never sent one.</summary>
    private readonly Dictionary<(string Network, string What), DateTimeOffset> freeAt = [];

    /// <summary>What each address has at the moment: long forms without an answer, and connections.</summary>
    private readonly Dictionary<(string Network, string What), int> open = [];

    /// <summary>The number of entries at which the old ones are removed. It grows with them, so that few requests have to wait for that.</summary>
    private int cleanUpAt = LeastCleanUp;

    /// <summary>Counts a request. Returns the refusal if it is one too many, or else null.</summary>
    public Refusal? Check(IPAddress? address, string action) =>
        Features.All.Actions.TryGetValue(action, out var handler) && handler.PerHour > 0 && Count(address, "action " + action, handler.PerHour, hour) is { } wait
            ? Refusal.TooOften(clock.GetUtcNow().UtcDateTime, wait)
            : null;

    /// <summary>Counts a new socket.</summary>
    public bool AllowsSocket(IPAddress? address) => Count(address, "sockets", SocketsPerHour, hour) is null;

    /// <summary>Counts a message of a socket. Returns null, or how long it has to wait.</summary>
    public TimeSpan? CountMessage(IPAddress? address) => Count(address, "messages", MessagesPerMinute, minute);

    /// <summary>Returns null if another long form can arrive now, and otherwise the refusal. <see cref="EndUpload"/> has to follow its answer.</summary>
    public Refusal? BeginUpload(IPAddress? address) => Begin(address, "uploads", MaxUploads)
        ? null
        : Refusal.TooOften(clock.GetUtcNow().UtcDateTime, RequestHandler.MaxUploadTime);

    public void EndUpload(IPAddress? address) => End(address, "uploads");

    /// <summary>Returns false if the address has too many connections. Otherwise <see cref="EndConnection"/> has to follow.</summary>
    public bool BeginConnection(IPAddress? address) => Begin(address, "connections", MaxConnections);

    public void EndConnection(IPAddress? address) => End(address, "connections");

    private bool Begin(IPAddress? address, string what, int most)
    {
        var key = (NetworkOf(address), what);
        lock (open)
        {
            var count = open.GetValueOrDefault(key);
            if (count < most)
                open[key] = count + 1;
            return count < most;
        }
    }

    private void End(IPAddress? address, string what)
    {
        var key = (NetworkOf(address), what);
        lock (open)
            if (--open[key] == 0)
                open.Remove(key);
    }

    /// <summary>Returns null, or how long the address has to wait.</summary>
    private TimeSpan? Count(IPAddress? address, string what, int most, TimeSpan period)
    {
        if (address is null)
            return null;
        var (key, now) = ((NetworkOf(address), what), clock.GetUtcNow());
        lock (freeAt)
        {
            var last = freeAt.GetValueOrDefault(key);
            // A time that is further away comes from a clock that was ahead.
            var next = (last > now && last - now <= period ? last : now) + period / most;
            if (next - now > period)
                return next - now - period;
            if (freeAt.Count >= cleanUpAt)
            {
                foreach (var old in freeAt.Where(entry => entry.Value <= now).Select(entry => entry.Key).ToList())
                    freeAt.Remove(old);
                cleanUpAt = Math.Max(LeastCleanUp, 2 * freeAt.Count);
            }
            freeAt[key] = next;
            return null;
        }
    }

    /// <summary>The address that all players of a household share: an IPv4 address, or the first part of an IPv6 address.</summary>
    public static string NetworkOf(IPAddress? address)
    {
        if (address is null)
            return "";
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6)
            return address.ToString();
        var bytes = address.GetAddressBytes();
        bytes.AsSpan(NetworkBytes).Clear();
        return $"{new IPAddress(bytes)}/{8 * NetworkBytes}";
    }
}
