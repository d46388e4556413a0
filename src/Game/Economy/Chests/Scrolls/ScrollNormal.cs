using System.Collections;

namespace Hexbanner;

/// <summary>A book with two spells for gold. Each one makes the next more expensive.</summary>
public sealed class ScrollNormal : CoolingChest
{
    public const int CountScroll = 2;
    public const int CostBase = 500;
    public const int CostIncrement = 1000;
    public const float Cooldown = 3600;

    public override string id => "scroll_normal";
    public override float cooldown => Cooldown;

    /// <summary>In gold.</summary>
    public int cost => CostBase + CostIncrement * _chestsOpened;

    public override string GetAdjective() => Localization.GetMessage("ScrollNormal.Book");

    public IEnumerator Consume()
    {
        if (isAvailable)
            yield return Order(new ChestOperation(ChestType.ScrollNormal, new(GameCurrency.Gold, cost)));
    }

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId) =>
        Order(ChestType.ScrollNormal, extraCost, flag, offerId);

    /// <summary>A book of an offer raises the price of the next one, but starts no cooldown.</summary>
    public override void CountOffer(int change) => _chestsOpened = Math.Max(0, _chestsOpened + change);
}
