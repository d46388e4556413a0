using System.Collections;

namespace Hexbanner;

/// <summary>A set of books with five spells for diamonds.</summary>
public sealed class ScrollPremium : Chest
{
    public const int CountScroll = 5;
    public const int CostBase = 40;
    public const int CostIncrement = 5;

    public int _chestsOpened;

    public override string id => "scroll_premium";

    /// <summary>In diamonds.</summary>
    public int cost => CostBase + CostIncrement * _chestsOpened;

    public override string GetAdjective() => Localization.GetMessage("ScrollPremium.BookSet");

    public override void WriteJson(JObject data) => data["opened"] = _chestsOpened;

    public override void ReadJson(JObject? data) => _chestsOpened = Math.Max(0, data.Int("opened"));

    public IEnumerator Consume() => ConsumeForOffer(Diamonds(cost), new ValueRef<bool>(), -1);

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (Player.current.Check(extraCost))
            yield return Run(GenerateRemoteChestResult(
                ChestType.ScrollPremium, extraCost, flag, offerId, whenPaid: () => _chestsOpened++));
    }
}
