/*
 * Orders the two scroll books at their own price or at that of an offer. A normal book starts its
 * cooldown only when bought directly, while premium books use one path for both.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ScrollNormal
{
    public IEnumerator Consume()
    {
        // The cost is read once, so the price checked is also the price ordered.
        var price = new GameCost(GameCurrency.Gold, cost);
        if (isAvailable && Player.current.Check(price))
            yield return Run(Order(ChestType.ScrollNormal, price, null, whenPaid: StartCooldown));
    }

    /// <summary>It makes the next book dearer, but doesn't have to wait for it.</summary>
    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (Player.current.Check(extraCost))
            yield return Run(Order(ChestType.ScrollNormal, extraCost, flag, offerId, whenPaid: () => _chestsOpened++));
    }
}

public sealed partial class ScrollPremium
{
    /// <summary>
    /// The flag goes unread, and -1 takes the place of an offer id.
    /// </summary>
    public IEnumerator Consume() => ConsumeForOffer(Diamonds(cost), new ValueRef<bool>(), -1);

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (Player.current.Check(extraCost))
            yield return Run(Order(ChestType.ScrollPremium, extraCost, flag, offerId, whenPaid: () => _chestsOpened++));
    }
}
