using System.Net;
using System.Net.Sockets;

namespace Hexbanner.Server;

/// <summary>
/// Limits how often each address can send a request. An action allows so many an hour (<see cref="ActionAttribute.PerHour"/>): all at once, or
/// evenly. The counts are in memory only.
/// </summary>
internal sealed class AddressLimits(TimeProvider clock)
{
    private const int MaxEntries = 10_000;
    private const int SocketsPerHour = 2000;

    /// <summary>The length of the part of an IPv6 address that one household shares.</summary>
    private const int NetworkBytes = 8;

    private static readonly TimeSpan hour = TimeSpan.FromHours(1);

    /// <summary>When each address may again send as many requests as if it had never sent one.</summary>
    private readonly Dictionary<(string Network, string What), DateTimeOffset> freeAt = [];

    /// <summary>Counts a request. False if it is one too many.</summary>
    public bool Allows(IPAddress? address, string action) =>
        !Features.All.Actions.TryGetValue(action, out var handler) || handler.PerHour == 0 || Count(address, action, handler.PerHour);

    /// <summary>Counts a new socket.</summary>
    public bool AllowsSocket(IPAddress? address) => Count(address, "", SocketsPerHour);

    private bool Count(IPAddress? address, string what, int perHour)
    {
        if (address is null)
            return true;
        var (key, now) = ((NetworkOf(address), what), clock.GetUtcNow());
        lock (freeAt)
        {
            var last = freeAt.GetValueOrDefault(key);
            // A time that is further away comes from a clock that was ahead.
            var next = (last > now && last - now <= hour ? last : now) + hour / perHour;
            if (next - now > hour)
                return false;
            if (freeAt.Count >= MaxEntries)
                foreach (var old in freeAt.Where(entry => entry.Value <= now).Select(entry => entry.Key).ToList())
                    freeAt.Remove(old);
            freeAt[key] = next;
            return true;
        }
    }

    private static string NetworkOf(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            address = address.MapToIPv4();
        return address.AddressFamily == AddressFamily.InterNetworkV6
            ? Convert.ToHexString(address.GetAddressBytes().AsSpan(0, NetworkBytes))
            : address.ToString();
    }
}
