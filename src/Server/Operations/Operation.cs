namespace Hexbanner.Server;

/// <summary>
/// A kind of exchange operation: something of value that the client orders with "reserveExchangeOperation", pays for, and
/// gets confirmed with its next save. One object serves all players, so it keeps nothing.
/// </summary>
public abstract class Operation
{
    /// <summary>The keys that tell one order from the next, besides the type. The client looks for them in every answer.</summary>
    public virtual IReadOnlyList<string> Identity => ["timestamp", "serverId"];

    /// <summary>Throws a <see cref="Refusal"/> for an order that isn't allowed. Runs before both steps below.</summary>
    public virtual void Check(Call call, JObject order) { }

    /// <summary>
    /// Adds to the reserved order what the server decides, such as a price. It has no effect and shows no draw: the client
    /// may never pay.
    /// </summary>
    public virtual void Fill(Call call, JObject order) { }

    /// <summary>Has the effect, once, and returns the keys of the confirmation besides the identity.</summary>
    public abstract JObject Confirm(Call call, JObject order);
}
