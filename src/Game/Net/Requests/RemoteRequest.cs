namespace Hexbanner;

public enum RemoteRequestStatus { OK, Working, Error, Disposed }

/// <summary>One call to the game's server. A routine waits for the reply by yielding it.</summary>
public class RemoteRequest : IDisposable, IWaitable
{
    /// <summary>Which of the server's hosts answered last: the next call begins with it.</summary>
    public static int CachedHost;

    private readonly Event<RemoteRequest> onCompleted = new();

    public RemoteRequestStatus status { get; private set; } = RemoteRequestStatus.Working;

    bool IWaitable.isDone => status != RemoteRequestStatus.Working;

    /// <summary>Null unless the call succeeded, and often then.</summary>
    public JObject? result { get; private set; }

    public RemoteError? error { get; private set; }

    /// <summary>Calls back once: at once when the call has ended.</summary>
    public void OnCompleted(Action<RemoteRequest> handler)
    {
        if (status == RemoteRequestStatus.Working)
            onCompleted.AddListener(handler);
        else
            handler(this);
    }

    public void Dispose()
    {
        status = RemoteRequestStatus.Disposed;
        onCompleted.RemoveAllListeners();
        GC.SuppressFinalize(this);
    }

    /// <summary>Takes the reply: {"status"} of the account, and "error" or "result".</summary>
    internal void Answer(JObject reply)
    {
        try
        {
            if (reply.Object("status") is { } account)
                ProcessStatus(account);
            if (reply.Object("error") is { } failure)
                error = RemoteError.FromJson(failure);
            else
                result = reply.Object("result");
        }
        catch (InvalidCastException fault)
        {
            error = new RemoteError("invalid_response", fault.Message);
        }
        End(error is null ? RemoteRequestStatus.OK : RemoteRequestStatus.Error);
    }

    internal void Fail(RemoteError reason)
    {
        error = reason;
        End(RemoteRequestStatus.Error);
    }

    protected virtual void ProcessStatus(JObject account) => Player.current.UpdateRemoteStatus(account, update: true);

    private void End(RemoteRequestStatus end)
    {
        status = end;
        onCompleted.Fire(this);
        onCompleted.RemoveAllListeners();
    }
}

/// <summary>A call within a session.</summary>
public class RemoteRequestSecure : RemoteRequest;

/// <summary>A call without a session. What it says of the account counts only when its caller takes it.</summary>
public class RemoteRequestUnsecure : RemoteRequest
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
public sealed class RemoteRequestAuth : RemoteRequestUnsecure
{
    public JObject? playerStatus => _playerStatus;
}
