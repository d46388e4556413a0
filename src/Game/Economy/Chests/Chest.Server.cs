using System.Collections;

namespace Hexbanner;

// Chests whose contents the server draws.
public abstract partial class Chest
{
    protected static readonly GameCost free = new(GameCurrency.Gold, 0);

    protected static GameCost Diamonds(int value) => new(GameCurrency.Diamonds, value);

    /// <summary>
    /// Orders a chest, and waits until the player has its contents or knows that they come later. The flag tells whether he has
    /// paid; otherwise nothing has changed.
    /// </summary>
    /// <param name="whenOffline">Opens the chest without the server, if that can't be reached or has failed.</param>
    /// <param name="refusal">The only error code that refuses the chest, if set; others count as being offline.</param>
    protected static IEnumerator Order(
        ChestOperation operation, ValueRef<bool>? flag = null, Action? whenOffline = null, string? refusal = null, string? question = null)
    {
        flag ??= new ValueRef<bool>();
        flag.Value = false;
        var order = ExchangeOrder.Place(operation, question: question, whenRefused: whenOffline is null ? null : refused =>
        {
            if (!refused.isReturned && (refusal is null ? refused.error!.CheckOffline() : refused.error!.code != refusal))
                whenOffline();
            else
                refused.ShowError();
        });
        yield return order;
        flag.Value |= order.isPaid;
    }

    /// <summary>Orders a chest of an offer. Its price doesn't depend on the player's own chests.</summary>
    protected static IEnumerator Order(
        ChestType type, GameCost cost, ValueRef<bool>? flag, int offerId, List<ChestResult>? drawn = null, Action? whenOffline = null) =>
        Order(new(ExchangeOperation.GetTimestamp(), type, cost, (int)type, offerId, drawn), flag, whenOffline);

    /// <summary>Runs a routine that continues when the screen which started it closes.</summary>
    protected static Routine Run(IEnumerator steps) => Player.current.hostBehaviour.StartCoroutine(steps);
}
