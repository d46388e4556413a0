namespace Hexbanner.Server;

/// <summary>
/// A kind of exchange operation: the client reserves an order with "reserveExchangeOperation", pays the price, and gets the order
/// confirmed with its next save. One instance serves all players, so it must be stateless.
/// </summary>
public abstract class Operation
{
    protected const string WrongPrice = "wrong_price";

    /// <summary>The keys that identify an order, besides its type. They are part of every reply to the client.</summary>
    public virtual IReadOnlyList<string> Identity => ["timestamp", "serverId"];

    /// <summary>
    /// Throws a <see cref="Refusal"/> if the order isn't allowed. Called before <see cref="Fill"/> and before
    /// <see cref="Confirm"/>.
    /// </summary>
    public virtual void Check(Call call, JObject order) { }

    /// <summary>
    /// Adds the server's data, such as the price, to the order when it is reserved. It must not change anything or reveal random
    /// results, because the client may never pay.
    /// </summary>
    public virtual void Fill(Call call, JObject order) { }

    /// <summary>Refuses an order that offers another price.</summary>
    /// <param name="orMore">Accepts more as well: some prices fall with time, others depend on what the client hasn't saved yet.</param>
    protected static void CheckPrice(JObject order, GameCost price, bool orMore = false)
    {
        var offered = ReadCost(order.Value("cost"));
        if (offered != price && !(orMore && offered.currency == price.currency && offered.value > price.value))
            throw new Refusal(WrongPrice);
    }

    /// <summary>Reads a price from an order. A number without a currency means diamonds.</summary>
    protected static GameCost ReadCost(JValue? cost) =>
        cost is JNumber ? new(GameCurrency.Diamonds, cost.Int())
        : GameCost.TryReadFromJson(cost as JObject, out var read) ? read
        : throw new Refusal(WrongPrice);

    /// <summary>Carries the order out. Called once; returns the confirmation without the identity keys.</summary>
    public abstract JObject Confirm(Call call, JObject order);
}
