namespace Hexbanner;

// What an order has to know about its operation.
public abstract partial class ExchangeOperation
{
    /// <summary>
    /// What is ordered, whatever its time and price. While an operation is pending, an order for an equal subject continues it
    /// instead of paying for another one.
    /// </summary>
    public virtual object subject => type;

    /// <summary>The price in a currency that the player can buy when he lacks it; 0 for other prices.</summary>
    public virtual GameCost price => default;

    /// <summary>The name of the purchase in analytics if the player first has to buy the missing currency.</summary>
    public virtual string shopReason => "";

    /// <summary>Whether <see cref="Apply"/> tells the player what he lacks.</summary>
    public virtual bool explainsShortage => false;

    /// <summary>The key of the text that is shown when the server can't be reached to order it.</summary>
    public virtual string offlineKey => "UnitRefill.NoConnection";

    /// <summary>The key of the text that is shown when the goods come later, because the connection has failed.</summary>
    public virtual string delayKey => price.value > 0 ? "ExchangeOrder.PaidAndOnItsWay" : "ExchangeOrder.OnItsWay";

    /// <summary>
    /// When the wait that it shortens is over anyway; null for other operations. From then on the player pays nothing, even if he was asked
    /// before.
    /// </summary>
    public DateTime? waitEnd { get; init; }

    /// <summary>
    /// The text that tells the player that the operation was carried out; null if he sees that by himself.
    /// </summary>
    /// <param name="isLate">He was told to wait, so the screen that has ordered it doesn't go on by itself.</param>
    public virtual string? GetReceipt(JObject confirmation, bool isLate) => null;
}
