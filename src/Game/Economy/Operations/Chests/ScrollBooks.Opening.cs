using System.Collections;

namespace Hexbanner;

public sealed partial class ScrollNormal
{
    public IEnumerator Consume()
    {
        var (price, flag) = (new GameCost(GameCurrency.Gold, cost), new ValueRef<bool>());
        if (!isAvailable || !Player.current.Check(price))
            yield break;
        yield return Run(Order(ChestType.ScrollNormal, price, flag));
        if (flag.Value)
            StartCooldown();
    }

    /// <summary>It makes the next book dearer, but doesn't have to wait for it.</summary>
    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (!Player.current.Check(extraCost))
            yield break;
        yield return Run(Order(ChestType.ScrollNormal, extraCost, flag, offerId));
        if (flag.Value)
            _chestsOpened++;
    }
}

public sealed partial class ScrollPremium
{
    public IEnumerator Consume() => ConsumeForOffer(Diamonds(cost), new ValueRef<bool>(), -1);

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (!Player.current.Check(extraCost))
            yield break;
        yield return Run(Order(ChestType.ScrollPremium, extraCost, flag, offerId));
        if (flag.Value)
            _chestsOpened++;
    }
}
