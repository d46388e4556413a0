namespace Hexbanner;

/// <summary>
/// Tells a screen what the server thinks of its operation. It hears of one save, the next that begins, while the operation is
/// still pending:
/// <code>SaveManager.OnStatusChanged += new SaveResultHandler(operation).StatusChangedHandler;</code>
/// </summary>
public abstract class ExchangeOperationSaveHandler(ExchangeOperation operation)
{
    protected readonly ExchangeOperation _exchangeOperation = operation;

    /// <summary>The last save that was reported, which happens at its beginning and at its end.</summary>
    private RemoteRequestSecure? _reported;

    /// <summary>The save has failed.</summary>
    protected virtual void OnRequestFailure(RemoteRequestSecure request) { }

    protected virtual void OnOperationFailure(RemoteRequestSecure request, string? code, JObject? extra) { }

    protected virtual void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) { }

    public void StatusChangedHandler(RemoteRequestSecure request)
    {
        // A save that was already running when the operation was paid doesn't contain it, and is only reported once.
        if (_reported != request)
        {
            _reported = request;
            return;
        }
        SaveManager.OnStatusChanged -= StatusChangedHandler;
        try
        {
            Report(request);
        }
        catch (Exception error) when (RemoteError.WarnIfUnreadable(error))
        {
            OnRequestFailure(request);
        }
    }

    private void Report(RemoteRequestSecure request)
    {
        if (request.status == RemoteRequestStatus.OK)
            foreach (var json in FindOwn(request.result.Array("exchangeOperations")))
                OnOperationSuccess(request, json);
        else if (request.error?.code == "exchange_failed")
            foreach (var json in FindOwn(request.error.extra.Array("failedOperations")))
                OnOperationFailure(request, json.String("code"), json.Object("extra"));
        else if (request.status == RemoteRequestStatus.Error)
            OnRequestFailure(request);
    }

    private IEnumerable<JObject> FindOwn(JArray? operations) => (operations ?? [])
        .OfType<JObject>()
        .Where(json => _exchangeOperation.Equals(Player.current.FindExchangeOperationByJson(json)));
}
