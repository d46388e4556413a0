using System.Collections;

namespace Hexbanner;

/// <summary>
/// Sends an exchange operation to the server, which returns a completed copy. The copy is applied and stays pending until a save
/// confirms it; the goods arrive with that confirmation.
/// </summary>
internal sealed class ExchangeOrder<T>(T operation, Func<JObject, T> read) where T : ExchangeOperation
{
    /// <summary>Called after the price was taken and before the save, which then contains the changes that it makes.</summary>
    public Action? onPaid;

    /// <summary>Leaves the saving to the next regular save instead of waiting for one.</summary>
    public bool isSavedLater;

    /// <summary>Whether the server has accepted the operation.</summary>
    public bool isDone { get; private set; }

    /// <summary>Whether the price was taken. The goods are on their way then.</summary>
    public bool isPaid { get; private set; }

    /// <summary>Whether the server couldn't be reached. Nothing has changed then.</summary>
    public bool isOffline { get; private set; }

    /// <summary>Whether the player has signed out meanwhile, so that the caller must not show him anything.</summary>
    public bool hasPlayerSignedOut { get; private set; }

    public RemoteError? error { get; private set; }

    public IEnumerator Send()
    {
        var player = Player.current;
        yield return Reserve();
        if (!isDone)
            yield break;
        isPaid = player.AddExchangeOperation(operation);
        if (isPaid)
            onPaid?.Invoke();
        if (isSavedLater)
            yield break;
        var save = SaveManager.Save(player, false);
        yield return save;
    }

    /// <summary>Sends the operation while a loading popup is open, which is closed also when the routine fails.</summary>
    public IEnumerator SendWhileLoading()
    {
        var loading = LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0, 1);
        try
        {
            yield return Send();
        }
        finally
        {
            if (loading != null)
                loading.Close();
        }
    }

    private IEnumerator Reserve()
    {
        var session = Remote.remoteSessionToken;
        using var request = Remote.ReserveExchangeOperation(operation.ToJson());
        yield return request;
        hasPlayerSignedOut = Remote.remoteSessionToken != session;
        if (hasPlayerSignedOut)
            yield break;
        if (request.status != RemoteRequestStatus.OK)
        {
            error = request.error;
            isOffline = error?.CheckOffline() ?? false;
            yield break;
        }
        if (request.result.Object("exchangeOperation") is { } answer)
        {
            // The player must not pay for an operation that he didn't order.
            if (!operation.IdentifiedByJson(answer))
                yield break;
            operation = read(answer);
        }
        isDone = true;
    }

    /// <summary>The message for the player when the order has failed.</summary>
    public string GetFailure() =>
        Localization.GetMessage(isOffline ? "UnitRefill.NoConnection" : "HeroItemsEnchantPopupButton.OperationError");
}
