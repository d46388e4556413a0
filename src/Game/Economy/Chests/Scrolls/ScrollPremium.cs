/*
 * Sells sets of spell books whose price grows with the number already opened. Take, Return and the
 * count for offers all go through CountOffer, and the counter is saved as "opened", so the price
 * survives a restart.
 */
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

    /// <summary>
    /// A negative saved count becomes zero, which keeps the price from falling below CostBase.
    /// </summary>
    public override void ReadJson(JObject? data) => _chestsOpened = Math.Max(0, data.Int("opened"));

    public override void Take() => CountOffer(1);

    public override void Return() => CountOffer(-1);

    /// <summary>
    /// The price follows from this count: after two sets the next costs 40 + 5 * 2 = 50 diamonds.
    /// </summary>
    public override void CountOffer(int change) => _chestsOpened = Math.Max(0, _chestsOpened + change);

    /// <param name="question">Asked before the player pays.</param>
    public IEnumerator Consume(string? question = null) =>
        Order(new ChestOperation(ChestType.ScrollPremium, Diamonds(cost)), question: question);

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId) =>
        Order(ChestType.ScrollPremium, extraCost, flag, offerId);
}
