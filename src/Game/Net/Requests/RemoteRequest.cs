namespace Hexbanner;

public enum RemoteRequestStatus { OK, Working, Error, Disposed }

/// <summary>
/// A call to the game server. If a host fails, the form is sent to the next one. Coroutines wait for the reply by yielding the
/// request; others poll <see cref="status"/>.
/// </summary>
public class RemoteRequest : IDisposable, IWaitable
{
    /// <summary>The index of the host to use next. All requests share it, so they keep using the one that last worked.</summary>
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

    static RemoteRequest() => World.onReset += () => CachedHost = 0;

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

    /// <summary>The "result" of the reply; null after an error, and for actions without a result.</summary>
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

    /// <summary>Calls the handler when the request has ended, or at once if it already has.</summary>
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

    /// <summary>Adds the common fields and sends the form.</summary>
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

    /// <summary>Completes the request if its reply is valid; false if it must be sent to the next host.</summary>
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

    /// <summary>Sends the form to the current host. The last host of the list is never used.</summary>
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
    /// Reads the reply, which has the account's "status", and "error" or "result". An invalid reply ends the request as well,
    /// since the server would send the same one again.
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
        catch (Exception exception)
        {
            if (exception is InvalidCastException)
                Log.Warning($"The server's reply to \"{action}\" can't be used: {exception.Message}");
            else
                Log.Exception(exception);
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

/// <summary>A call without a session. The status in its reply is only applied if the caller does so.</summary>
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

/// <summary>A call within a session. The status in its reply is applied at once.</summary>
public class RemoteRequestSecure(string action, RemoteForm form, string? sessionToken, bool reloadFullStatus)
    : RemoteRequest(action, form.Add("session", sessionToken))
{
    public string? sessionToken { get; } = sessionToken;
    public bool reloadFullStatus { get; } = reloadFullStatus;

    protected override void ProcessStatus(JObject account) =>
        Player.current.UpdateRemoteStatus(account, update: !reloadFullStatus);

    /// <summary>Signs out if the server has ended this session, unless a new one has started since.</summary>
    protected override void DoComplete()
    {
        if (error?.code is "not_authenticated" or "deleted" && Remote.remoteSessionToken == sessionToken)
        {
            Remote.isAuthenticated = false;
            Remote.isDeleted |= error.code == "deleted";
            Remote.isLost = error.isAccountLost;
        }
        base.DoComplete();
    }
}
