using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets the server confirm a craft: the operation goes out, comes back filled in, is applied here and stays
/// pending until a save confirms it. The goods arrive with that confirmation.
/// </summary>
internal sealed class CraftingOrder<T>(T operation, Func<JObject, T> read) where T : ExchangeOperation
{
    /// <summary>Runs once the operation has been paid for.</summary>
    public Action? whenPaid;

    public bool isDone { get; private set; }

    /// <summary>The server couldn't be reached, so that nothing has happened.</summary>
    public bool isOffline { get; private set; }

    public IEnumerator Send()
    {
        var player = Player.current;
        using (var request = Remote.ReserveExchangeOperation(operation.ToJson()))
        {
            while (request.status == RemoteRequestStatus.Working)
                yield return null;
            if (request.status != RemoteRequestStatus.OK)
            {
                isOffline = request.error?.CheckOffline() ?? false;
                yield break;
            }
            if (request.result.Object("exchangeOperation") is { } answer)
            {
                // Anything else would be paid for something that nobody ordered.
                if (!operation.IdentifiedByJson(answer))
                    yield break;
                operation = read(answer);
            }
        }
        isDone = true;
        if (player.AddExchangeOperation(operation))
            whenPaid?.Invoke();
        var save = SaveManager.Save(player, false);
        while (!save.IsCompleted)
            yield return null;
    }

    /// <summary>What to tell the player when the order has failed.</summary>
    public string GetFailure() =>
        Localization.GetMessage(isOffline ? "UnitRefill.NoConnection" : "HeroItemsEnchantPopupButton.OperationError");
}
