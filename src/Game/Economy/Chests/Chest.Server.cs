using System.Collections;

namespace Hexbanner;

// Chests whose contents the server draws.
public abstract partial class Chest
{
    protected static readonly GameCost free = new(GameCurrency.Gold, 0);

    protected static GameCost Diamonds(int value) => new(GameCurrency.Diamonds, value);

    /// <summary>
    /// Orders a chest from the server. The price is taken now, and the contents arrive with the reply to the save. The flag tells
    /// whether the chest was paid; otherwise nothing has changed.
    /// </summary>
    /// <param name="proposal">The contents that the client has drawn.</param>
    /// <param name="whenOffline">Replaces the message that there is no connection.</param>
    /// <param name="refusal">The only error code that refuses the chest, if set; others count as being offline.</param>
    /// <param name="whenPaid">Runs before the save, which then contains its changes together with the order.</param>
    protected static IEnumerator GenerateRemoteChestResult(
        ChestType type, GameCost cost, ValueRef<bool>? flag, int offerId = -1, bool isSavedLater = false,
        List<ChestResult>? proposal = null, Action? whenOffline = null, Action? whenPaid = null, string? refusal = null)
    {
        flag ??= new ValueRef<bool>();
        flag.Value = false;
        var order = new ExchangeOrder<ChestOperation>(
            new(ExchangeOperation.GetTimestamp(), type, cost, (int)type, offerId, proposal), answer => new(answer))
        {
            isSavedLater = isSavedLater,
            onPaid = whenPaid,
        };
        yield return order.SendWhileLoading();
        flag.Value = order.isPaid;
        if (order.isPaid || order.hasPlayerSignedOut)
            yield break;
        if (whenOffline is not null && (order.isOffline || (refusal is not null && order.error?.code != refusal)))
            whenOffline();
        else
            AlertPopup.Create(order.GetFailure());
    }

    /// <summary>Runs a routine that continues when the screen which started it closes.</summary>
    protected static Routine Run(IEnumerator steps) => Player.current.hostBehaviour.StartCoroutine(steps);
}
