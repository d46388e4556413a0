// What crafting asks of the server, until the connection lands itself: there is none. Delete this file then.
namespace Hexbanner;

/// <summary>
/// Only Working makes OnCompleted store a handler; the other values count as finished there.
/// </summary>
public enum RemoteRequestStatus { OK, Working, Error, Disposed }

public sealed record RemoteError(string code, JObject? extra = null)
{
    public bool CheckOffline() => CheckOffline(code);

    /// <summary>
    /// These codes mean that no usable answer came from the server, as opposed to a refusal. They
    /// include "no_host", the error of a newly created request.
    /// </summary>
    public static bool CheckOffline(string code) =>
        code is "http_timeout" or "http_error" or "invalid_response" or "server_error" or "maintenance" or "no_host";
}

/// <summary>
/// A request is born failed, with "no_host", unless Unanswered creates it. Its status decides
/// whether handlers wait for Answer or run immediately.
/// </summary>
public sealed class RemoteRequest : IDisposable
{
    /// <summary>The host that answered last.</summary>
    public static int CachedHost;

    private Action<RemoteRequest>? completed;
    public RemoteRequestStatus status { get; private set; } = RemoteRequestStatus.Error;
    public JObject? result { get; private set; }
    public RemoteError? error { get; private set; } = new("no_host");
    public void Dispose() => status = RemoteRequestStatus.Disposed;

    /// <summary>
    /// Callers needn't know whether the answer came first: if the request is no longer working, the
    /// handler runs before this method returns.
    /// </summary>
    public void OnCompleted(Action<RemoteRequest> handler)
    {
        if (status == RemoteRequestStatus.Working)
            completed += handler;
        else
            handler(this);
    }

    /// <summary>For tests, which play the server.</summary>
    internal static RemoteRequest Unanswered() => new() { status = RemoteRequestStatus.Working, error = null };

    internal void Answer(RemoteRequestStatus answer, JObject? data, RemoteError? fault)
    {
        (status, result, error) = (answer, data, fault);
        // The handlers run after all three properties are set, so they see the final state.
        completed?.Invoke(this);
    }
}

public static partial class Remote
{
    public static bool isAuthenticated => false;
    public static string? remoteSessionToken => null;
    public static RemoteRequest GetParcels(bool openingCity) => new();
    public static RemoteRequest ReserveExchangeOperation(JObject exchangeJson) => new();
    public static RemoteRequest DescribeRemoteMessage(int id, int shows) => new();
}

/// <summary>
/// By default a save is finished but not successful, so nobody waits for the results that
/// SaveManager returns, or takes them for a stored game.
/// </summary>
public sealed class SaveResult { public bool IsCompleted { get; set; } = true; public bool IsSuccessful { get; set; } }

public static class SaveManager
{
    public static SaveResult Save(Player player, bool important) => new();
    public static SaveResult SaveCache(Player player) => new();
}
