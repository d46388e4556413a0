using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets the server confirm an operation: it goes out, comes back filled in, is applied here and stays pending until a
/// save confirms it. The goods arrive with that confirmation.
/// </summary>
internal sealed class ExchangeOrder<T>(T operation, Func<JObject, T> read) where T : ExchangeOperation
{
    /// <summary>Runs once the operation has been paid for, and before it is saved: what it changes here belongs in that save.</summary>
    public Action? whenPaid;

    /// <summary>The next save takes the operation along; the order doesn't wait for one.</summary>
    public bool isSavedLater;

    /// <summary>The server has agreed.</summary>
    public bool isDone { get; private set; }

    /// <summary>The price was taken: the goods are on their way.</summary>
    public bool isPaid { get; private set; }

    /// <summary>The server couldn't be reached, so that nothing has happened.</summary>
    public bool isOffline { get; private set; }

    /// <summary>The player has signed out meanwhile. The next one has nothing to do with it.</summary>
    public bool isForeign { get; private set; }

    public RemoteError? error { get; private set; }

    public IEnumerator Send()
    {
        var player = Player.current;
        yield return Reserve();
        if (!isDone)
            yield break;
        isPaid = player.AddExchangeOperation(operation);
        if (isPaid)
            whenPaid?.Invoke();
        if (isSavedLater)
            yield break;
        var save = SaveManager.Save(player, false);
        yield return save;
    }

    /// <summary>The same while the player sees that he has to wait. The popup goes however the routine ends.</summary>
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
        isForeign = Remote.remoteSessionToken != session;
        if (isForeign)
            yield break;
        if (request.status != RemoteRequestStatus.OK)
        {
            error = request.error;
            isOffline = error?.CheckOffline() ?? false;
            yield break;
        }
        if (request.result.Object("exchangeOperation") is { } answer)
        {
            // Anything else would be paid for something that nobody ordered.
            if (!operation.IdentifiedByJson(answer))
                yield break;
            operation = read(answer);
        }
        isDone = true;
    }

    /// <summary>What to tell the player when the order has failed.</summary>
    public string GetFailure() =>
        Localization.GetMessage(isOffline ? "UnitRefill.NoConnection" : "HeroItemsEnchantPopupButton.OperationError");
}
