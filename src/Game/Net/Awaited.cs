// What crafting asks of the server, until the connection lands itself: there is none. Delete this file then.
namespace Hexbanner;

public enum RemoteRequestStatus { OK, Working, Error, Disposed }

public sealed record RemoteError(string code) { public bool CheckOffline() => true; }

public sealed class RemoteRequest : IDisposable
{
    public RemoteRequestStatus status => RemoteRequestStatus.Error;
    public JObject? result => null;
    public RemoteError? error { get; } = new("no_host");
    public void Dispose() { }
}

public static class Remote
{
    public static RemoteRequest ReserveExchangeOperation(JObject exchangeJson) => new();
    public static RemoteRequest DescribeRemoteMessage(int id, int shows) => new();
}

public sealed class SaveResult { public bool IsCompleted => true; }
public static class SaveManager { public static SaveResult Save(Player player, bool important) => new(); }
