using System.Net;

namespace Hexbanner;

/// <summary>Sessions, passwords and saves are only sent over an encrypted connection, or to the local machine.</summary>
public static class ServiceAddress
{
    public static bool IsSafe(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri))
            return false;
        return uri.Scheme is "https" or "wss" || (uri.Scheme is "http" or "ws" && IsThisMachine(uri.Host));
    }

    private static bool IsThisMachine(string host) =>
        host == "localhost" || (IPAddress.TryParse(host.Trim('[', ']'), out var address) && IPAddress.IsLoopback(address));
}
