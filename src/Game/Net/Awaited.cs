// What crafting asks of the server, until the connection lands itself: there is none. Delete this file then.
namespace Hexbanner;

public enum RemoteRequestStatus { OK, Working, Error, Disposed }

public sealed record RemoteError(string code) { public bool CheckOffline() => true; }

public sealed class RemoteRequest : IDisposable
{
    /// <summary>The host that answered last.</summary>
    public static int CachedHost;

    public RemoteRequestStatus status => RemoteRequestStatus.Error;
    public JObject? result => null;
    public RemoteError? error { get; } = new("no_host");
    public void Dispose() { }
}

public static class Remote
{
    public static bool isAuthenticated => false;
    public static string? remoteSessionToken => null;
    public static RemoteRequest GetParcels(bool openingCity) => new();
    public static RemoteRequest ReserveExchangeOperation(JObject exchangeJson) => new();
    public static RemoteRequest DescribeRemoteMessage(int id, int shows) => new();
}

public sealed class SaveResult { public bool IsCompleted => true; public bool IsSuccessful => false; }

public static class SaveManager
{
    public static SaveResult Save(Player player, bool important) => new();
    public static SaveResult SaveCache(Player player) => new();
}
