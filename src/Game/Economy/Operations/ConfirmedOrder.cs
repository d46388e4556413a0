using System.Collections;

namespace Hexbanner;

/// <summary>Sends an exchange operation and waits until a save has confirmed it.</summary>
public static class ConfirmedOrder
{
    /// <summary>Shows a loading popup meanwhile, and calls back when the server has confirmed the operation.</summary>
    /// <param name="whenFailed">Gets the error code, if there is one. By default, a general message is shown.</param>
    /// <param name="whenPaid">Called before the confirmation, which a later save may have to bring.</param>
    public static IEnumerator Send(
        ExchangeOperation operation, Action whenConfirmed, Action<string?>? whenFailed = null, Action? whenPaid = null)
    {
        var handler = new SaveResultHandler(operation);
        var order = new ExchangeOrder<ExchangeOperation>(operation, answer => ExchangeOperation.Create(answer) ?? operation)
        {
            onPaid = () =>
            {
                SaveManager.OnStatusChanged += handler.StatusChangedHandler;
                whenPaid?.Invoke();
            },
        };
        yield return order.SendWhileLoading();
        if (order.hasPlayerSignedOut)
            yield break;
        if (handler.success)
            whenConfirmed();
        else if (handler.isAnswered || !order.isPaid)
            (whenFailed ?? ShowOperationError)(handler.code ?? order.error?.code);
    }

    public static void ShowOperationError(string? code) => AlertPopup.Create(Localization.GetMessage(
        RemoteError.CheckOffline(code) ? "RecoverEmailPasswordPopup.NetworkNotReachable" : "HeroItemsEnchantPopupButton.OperationError"));

    private sealed class SaveResultHandler(ExchangeOperation operation) : ExchangeOperationSaveHandler(operation)
    {
        public bool success { get; private set; }
        public bool isAnswered { get; private set; }
        public string? code { get; private set; }

        protected override void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) => success = true;

        protected override void OnOperationFailure(RemoteRequestSecure request, string? code, JObject? extra)
        {
            isAnswered = true;
            this.code = code;
        }

        protected override void OnRequestFailure(RemoteRequestSecure request)
        {
            isAnswered = true;
            code = request.error?.code;
        }
    }
}
