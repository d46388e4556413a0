using System.Collections;

namespace Hexbanner;

// Saves until the server has confirmed or refused the order.
public sealed partial class ExchangeOrder
{
    private const float SecondsToRepeat = 10;

    private RemoteRequestSecure? lastSave;
    private SaveResultHandler? handler;

    private IEnumerator Save()
    {
        yield return SaveManager.Save(Player.current, false);
        // The server refuses a save as a whole, but accepts the next one, without the operations that it has refused.
        if (isPending && lastSave?.error?.code == "exchange_failed")
            yield return SaveManager.Save(Player.current, false);
        if (!isDone && Remote.remoteSessionToken == session && !Remote.isAuthenticated)
            error = lastSave?.error;
        if (!isPending)
            yield break;
        if (!isDone && loading != null)
            loading.Notify(Localization.GetMessage(operation.delayKey), "clock");
        isDone = true;
        yield return WaitToRepeat();
    }

    /// <summary>Waits a little, and until no battle is running, because the goods can change the army.</summary>
    private IEnumerator WaitToRepeat()
    {
        var due = Time.unscaled + SecondsToRepeat;
        while (isPending && isDone && (Time.unscaled < due || BattleScene.current != null))
            yield return null;
    }

    /// <summary>Each save gets a handler of its own, because one only hears of a single save.</summary>
    private void Follow(RemoteRequestSecure save)
    {
        if (save != lastSave)
            (lastSave, handler) = (save, new SaveResultHandler(this));
        handler!.StatusChangedHandler(save);
    }

    private sealed class SaveResultHandler(ExchangeOrder order) : ExchangeOperationSaveHandler(order.operation)
    {
        protected override void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) =>
            order.confirmation = operationJson;

        protected override void OnOperationFailure(RemoteRequestSecure request, string? code, JObject? extra) =>
            (order.isPaid, order.isReturned, order.error) = (false, true, new RemoteError(code ?? "", null, extra));
    }
}
