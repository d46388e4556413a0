namespace Hexbanner;

/// <summary>The game's server. Nothing leads there yet, so every call fails as one without a connection.</summary>
public static partial class Remote
{
    /// <summary>The session of a game that was begun without a server.</summary>
    public const string LocalSession = "local";

    /// <summary>Ends a request with an answer; tests put their own here.</summary>
    internal static Action<string, JObject, RemoteRequest> send = NoHost;

    /// <summary>Null without a session.</summary>
    public static string? remoteSessionToken { get; private set; }

    public static bool isAuthenticated => remoteSessionToken is not null;

    public static void SetRemoteSession(string token)
    {
        ArgumentException.ThrowIfNullOrEmpty(token, "remoteSessionToken");
        remoteSessionToken = string.IsNullOrWhiteSpace(token) ? null : token;
    }

    public static void ClearRemoteSession() => remoteSessionToken = null;

    public static RemoteRequestSecure ReserveExchangeOperation(JObject exchangeJson) =>
        MakeSecureRequest("reserveExchangeOperation", new JObject { ["exchangeOperation"] = exchangeJson });

    public static RemoteRequestSecure CheckBossBattleAvailable() => MakeSecureRequest("checkBossBattleAvailable", new JObject());

    public static RemoteRequestSecure DescribeRemoteMessage(int id, int shows) =>
        MakeSecureRequest("describeRemoteMessage", new JObject { ["id"] = id, ["shows"] = shows });

    public static RemoteRequestSecure DescribeOffer(int id) => MakeSecureRequest("describeOffer", new JObject { ["offer"] = id });

    public static RemoteRequestSecure GetParcels(bool openingCity) =>
        MakeSecureRequest("getParcels", openingCity ? new JObject { ["openingCity"] = 1 } : new JObject());

    /// <summary>The save comes as JSON text.</summary>
    public static RemoteRequestSecure Save(string save, string? log, JValue? consumedParcels, JValue? offers, JObject extra) =>
        MakeSecureRequest("save", new JObject
        {
            ["data"] = save,
            ["log"] = log,
            ["consumedParcels"] = consumedParcels,
            ["offersAccepted"] = offers.Value("accepted"),
            ["offersRejected"] = offers.Value("rejected"),
            ["extra"] = extra,
        });

    private static RemoteRequestSecure MakeSecureRequest(string action, JObject form)
    {
        var request = new RemoteRequestSecure();
        send(action, form, request);
        return request;
    }

    internal static void NoHost(string action, JObject form, RemoteRequest request) => request.Fail(new RemoteError("no_host"));
}
