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
        var price = new GameCost(GameCurrency.Gold, cost);
        if (isAvailable && Player.current.Check(price))
            yield return Run(GenerateRemoteChestResult(ChestType.ScrollNormal, price, null, whenPaid: StartCooldown));
    }

    /// <summary>Opens a book of an offer. It raises the price of the next one, but starts no cooldown.</summary>
    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (Player.current.Check(extraCost))
            yield return Run(GenerateRemoteChestResult(
                ChestType.ScrollNormal, extraCost, flag, offerId, whenPaid: () => _chestsOpened++));
    }
}
