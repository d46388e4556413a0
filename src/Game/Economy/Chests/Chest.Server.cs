using System.Collections;

namespace Hexbanner;

// Chests that the server opens.
public abstract partial class Chest
{
    protected static readonly GameCost free = new(GameCurrency.Gold, 0);

    protected static GameCost Diamonds(int value) => new(GameCurrency.Diamonds, value);

    /// <summary>
    /// Orders a chest: its price is taken now, its contents come with the save. The flag tells whether that happened;
    /// otherwise nothing has.
    /// </summary>
    /// <param name="proposal">What was drawn here.</param>
    /// <param name="whenOffline">Instead of telling that there is no connection.</param>
    /// <param name="refusal">The only error code of the server that keeps the chest closed; any other counts as being offline.</param>
    /// <param name="whenPaid">Counts the opening, so that the save with the order holds both.</param>
    protected static IEnumerator Order(
        ChestType type, GameCost cost, ValueRef<bool>? flag, int offerId = -1, bool isSavedLater = false,
        List<ChestResult>? proposal = null, Action? whenOffline = null, Action? whenPaid = null, string? refusal = null)
    {
        flag ??= new ValueRef<bool>();
        flag.Value = false;
        var order = new ExchangeOrder<ChestOperation>(
            new(ExchangeOperation.GetTimestamp(), type, cost, (int)type, offerId, proposal), answer => new(answer))
        {
            isSavedLater = isSavedLater,
            whenPaid = whenPaid,
        };
        yield return order.SendWhileLoading();
        flag.Value = order.isPaid;
        if (order.isPaid || order.isForeign)
            yield break;
        if (whenOffline is not null && (order.isOffline || (refusal is not null && order.error?.code != refusal)))
            whenOffline();
        else
            AlertPopup.Create(order.GetFailure());
    }

    /// <summary>Runs to its end even when the screen that asked for it closes.</summary>
    protected static Routine Run(IEnumerator steps) => Player.current.hostBehaviour.StartCoroutine(steps);
}
