namespace Hexbanner;

public enum RemoteRequestStatus { OK, Working, Error, Disposed }

/// <summary>
/// One call to the game server. When a host fails, the same form goes to the next one. A routine waits for the reply by
/// yielding the request; polling <see cref="status"/> does the same.
/// </summary>
public class RemoteRequest : IDisposable, IWaitable
{
    /// <summary>Index of the host to use next, shared by all requests: it stays with the one that last worked.</summary>
    public static int CachedHost;

    private readonly string action;
    private readonly string[] hosts;
    private readonly RemoteForm form;
    private HttpExchange? www;
    private long wwwStart;
    private float wwwTimeout;
    private RemoteRequestStatus _status = RemoteRequestStatus.Working;
    private JObject? _result;
    private RemoteError? _error;
    private Event<RemoteRequest>? onCompleted;

    static RemoteRequest() => World.forgotten += () => CachedHost = 0;

    private protected RemoteRequest(string action, RemoteForm? form)
    {
        this.action = Uri.EscapeDataString(action);
        this.form = form ?? new RemoteForm();
        hosts = GameConfig.server.apiServers;
    }

    public RemoteRequestStatus status
    {
        get
        {
            Step();
            return _status;
        }
    }

    /// <summary>Null unless the call succeeded, and often then.</summary>
    public JObject? result
    {
        get
        {
            Step();
            return _result;
        }
    }

    public RemoteError? error
    {
        get
        {
            Step();
            return _error;
        }
    }

    bool IWaitable.isDone => status != RemoteRequestStatus.Working;

    /// <summary>Calls back once: at once when the call has ended.</summary>
    public void OnCompleted(Action<RemoteRequest> handler)
    {
        if (status == RemoteRequestStatus.Working)
            (onCompleted ??= new()).AddListener(handler);
        else
            handler(this);
    }

    public void Dispose()
    {
        www?.Dispose();
        www = null;
        _status = RemoteRequestStatus.Disposed;
        onCompleted?.RemoveAllListeners();
        onCompleted = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Adds the fields that every form ends with, and sends it.</summary>
    internal void Start()
    {
        form.Add("i", GameConfig.installationId)
            .Add("v", GameConfig.ApiVersion)
            .Add("b", PlatformUtilities.GetVersion())
            .Add("l", PlatformExtrasManager.systemLanguage)
            .Add("c", PlatformExtrasManager.systemCountry)
            .Add("p", PlatformUtilities.GetPlatformCode());
        Step();
        if (www is { isDone: true })
            Step();
    }

    protected virtual void ProcessStatus(JObject account) => Player.current.UpdateRemoteStatus(account, update: true);

    protected virtual void DoComplete()
    {
        Remote.isOnline = _error?.CheckOffline() != true;
        var listeners = onCompleted;
        onCompleted = null;
        listeners?.Fire(this);
    }

    private void Step()
    {
        while (_status == RemoteRequestStatus.Working && !CheckDone())
        { }
    }

    /// <summary>False when the call has to be sent again, to the next host.</summary>
    private bool CheckDone()
    {
        if (www is null)
            return Send();
        if (!www.isDone)
            return Clock.provider.GetElapsedTime(wwwStart).TotalSeconds <= wwwTimeout || LeaveHost("http_timeout", "");
        if (www.error is { } failure)
            return LeaveHost("http_error", failure);
        if (!www.contentType.StartsWith("application/json", StringComparison.OrdinalIgnoreCase))
            return LeaveHost("invalid_response", "content_type");
        if (ReadReply(www.text) is not { } reply)
            return LeaveHost("invalid_response", "json_parse");
        Take(reply);
        return true;
    }

    /// <summary>The last address of the list is never used.</summary>
    private bool Send()
    {
        if (SampleReplies.Find(action) is { } sample)
        {
            Take(sample);
            return true;
        }
        if (CachedHost >= hosts.Length - 1)
        {
            CachedHost = 0;
            End(null, new RemoteError("no_host"));
            return true;
        }
        var address = $"{hosts[CachedHost]}{action}?u={Player.current.userId}&p={PlatformUtilities.GetPlatformCode()}"
            + $"&v={PlatformUtilities.GetVersion()}&i={First8(GameConfig.installationId)}"
            + $"&s={First8(Remote.remoteSessionToken ?? "00000000")}&a={Utilities.GetStableHashCode(action)}";
        wwwStart = Clock.provider.GetTimestamp();
        wwwTimeout = CachedHost == 0 ? GameConfig.requestTimeout : GameConfig.failedRequestTimeout;
        www = new HttpExchange(new HttpRequestMessage(HttpMethod.Post, address) { Content = form.MakeContent() });
        return true;
    }

    private bool LeaveHost(string code, string detail)
    {
        www!.Dispose();
        www = null;
        if (CachedHost + 1 < hosts.Length)
        {
            CachedHost++;
            return false;
        }
        End(null, new RemoteError(code, detail));
        return true;
    }

    /// <summary>
    /// The reply is {"status"} of the account, and "error" or "result". One that doesn't fit ends the call as well: asked
    /// again, the server would say the same.
    /// </summary>
    private void Take(JObject reply)
    {
        www?.Dispose();
        www = null;
        RemoteError? failure = null;
        JObject? success = null;
        try
        {
            if (reply.Object("status") is { } account)
                ProcessStatus(account);
            if (reply.Object("error") is { } refusal)
                failure = RemoteError.FromJson(refusal);
            else
                success = reply.Object("result");
        }
        catch (InvalidCastException fault)
        {
            Log.Warning($"The server's reply to \"{action}\" can't be used: {fault.Message}");
            failure = new RemoteError("invalid_response", "type");
        }
        End(success, failure);
    }

    private void End(JObject? success, RemoteError? failure)
    {
        _result = success;
        _error = failure;
        _status = failure is null ? RemoteRequestStatus.OK : RemoteRequestStatus.Error;
        DoComplete();
    }

    private static JObject? ReadReply(string text)
    {
        try
        {
            return JValue.FromJson(text) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string First8(string text) => text.Length > 8 ? text[..8] : text;
}

/// <summary>A call without a session. What it says of the account counts only when its caller takes it.</summary>
public class RemoteRequestUnsecure(string action, RemoteForm? form) : RemoteRequest(action, form)
{
    protected JObject? _playerStatus;

    public void UpdateStatus(Player player, bool full)
    {
        if (_playerStatus is not null)
            player.UpdateRemoteStatus(_playerStatus, update: !full);
    }

    protected override void ProcessStatus(JObject account) => _playerStatus = account;
}

/// <summary>A call that opens a session.</summary>
public sealed class RemoteRequestAuth(string action, RemoteForm? form) : RemoteRequestUnsecure(action, form)
{
    public JObject? playerStatus => _playerStatus;
}

/// <summary>A call within a session; what it says of the account counts at once.</summary>
public class RemoteRequestSecure(string action, RemoteForm form, string? sessionToken, bool reloadFullStatus)
    : RemoteRequest(action, form.Add("session", sessionToken))
{
    public string? sessionToken { get; } = sessionToken;
    public bool reloadFullStatus { get; } = reloadFullStatus;

    protected override void ProcessStatus(JObject account) =>
        Player.current.UpdateRemoteStatus(account, update: !reloadFullStatus);

    /// <summary>The server has ended the session, unless another has begun since.</summary>
    protected override void DoComplete()
    {
        if (error?.code is "not_authenticated" or "deleted" && Remote.remoteSessionToken == sessionToken)
        {
            Remote.isAuthenticated = false;
            Remote.isDeleted |= error.code == "deleted";
        }
        base.DoComplete();
    }
}
