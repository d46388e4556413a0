/*
 * Offers gold, diamonds, blessing points and days of blessing. The first three share AmountGood,
 * which loads, checks, saves and logs a plain number, so they add only their looks, price and
 * Give. Blessing time is separate because its length comes from a period and a count, which
 * GetDays turns into the days that the id, price, availability and Give are all based on.
 */
namespace Hexbanner;

/// <summary>An amount, such as 500 gold.</summary>
public abstract class AmountGood : LocalGood
{
    protected int _amount;

    public override bool hasHint => false;
    public override string countText => Tables.FormatAmount(_amount);

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _amount = itemData.Int("amount");
        // Zero and negative amounts are rejected, so Give never adds nothing or takes something
        // away.
        return _amount > 0;
    }

    public override void WriteData(JObject itemData) => itemData["amount"] = _amount;

    public override JObject Log => new() { ["id"] = id, ["amount"] = _amount };
}

[GoodType("gold")]
public sealed class ComplexBundleGold : AmountGood
{
    /// <summary>Amounts of gold with their prices in diamonds.</summary>
    public static readonly (int gold, int diamonds)[] CostDiamonds =
        [(10_000, 70), (25_000, 170), (75_000, 450), (200_000, 1000), (500_000, 2000)];

    public override string id => "gold";
    public override string title => Localization.GetMessage("ComplexBundleGold.Gold");

    public override void SetIcon(QvSprite sprite, ClipController clip) => sprite.ChangeBundle(CommonUI.current.commonUIBundle, "coin");

    /// <summary>Priced at the rate of the next smaller amount in <see cref="CostDiamonds"/>.</summary>
    public override GameCost? GetPreferredCost(GameCurrency currency)
    {
        // Needs the rows in ascending order of gold. For 50,000 gold the last row that fits is
        // 25,000 for 170, which gives 340 diamonds. Below 10,000 no row fits and FindLastIndex
        // returns -1, so Max falls back to the first row: 5,000 gold cost 35.
        var rate = CostDiamonds[Math.Max(0, Array.FindLastIndex(CostDiamonds, row => row.gold <= _amount))];
        // Multiplies before dividing to keep the precision, and in long because the product can
        // exceed an int: 2,000,000 gold times 2000 is 4 billion. The division drops the fraction,
        // so 10,100 gold cost 70 and not 70.7.
        return new(GameCurrency.Diamonds, (int)((long)_amount * rate.diamonds / rate.gold));
    }

    protected override bool Give(Player player)
    {
        player.AddGold(_amount);
        return true;
    }
}

[GoodType("diamond")]
public sealed class ComplexBundleDiamond : AmountGood
{
    public override string id => "diamond";
    public override string title => Localization.GetMessage("ComplexBundleDiamond.Diamonds");

    public override void SetIcon(QvSprite sprite, ClipController clip) => sprite.ChangeBundle(CommonUI.current.commonUIBundle, "diamond");

    protected override bool Give(Player player)
    {
        player.AddDiamonds(_amount, "ComplexBundleOffer", id);
        return true;
    }
}

/// <summary>Points that raise the level of the blessing. The server counts them, so they are only sold for money.</summary>
[GoodType("blessPoints")]
public sealed class ComplexBundleBlessPoints : AmountGood
{
    public override string id => "blessPoints";
    public override string title => Localization.GetMessage("BundleOfferPopupSlot.BlessPoints");
    public override bool hasHint => true;
    public override bool spendCost => false;

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(CommonUI.current.commonUIBundle, "blessing");

    protected override string description => Localization.GetMessageFormat("Common.BlessPointsDescription", _amount);

    /// <summary>
    /// Adds nothing to the local player and reports that nothing was handed over.
    /// </summary>
    protected override bool Give(Player player) => false;
}

/// <summary>Days of blessing.</summary>
[GoodType("blessing")]
public sealed class ComplexBundleBlessing : LocalGood
{
    private const float SecondsPerDay = 86400;

    /// <summary>
    /// The period, such as "week", as it stands in the offer. It isn't the public id, which is
    /// built from the total days.
    /// </summary>
    private string _id = "";
    private int _amount;

    /// <summary>
    /// Two weeks give "14Days". Different periods with the same total share an id.
    /// </summary>
    public override string id => $"{days}Days";

    public override string title => Localization.GetMessageFormat("ComplexBundleBlessing.Blessing", days);

    private int days => GetDays(_id, _amount);

    public override bool isAvailableBuy => Player.current.blessing.CanAddTime(days * SecondsPerDay);
    public override bool enabledUnavailableButton => !isAvailableBuy;
    public override string unavailableText => Localization.GetMessage("StoreUnitSlot.ContentUnlockedMaximum4");

    /// <summary>
    /// The switch binds tighter than the multiplication, so the count is multiplied by the length
    /// of the period: "week" and 2 give 14. A count below 1 is taken as 1, and any period but
    /// "week" and "month" as single days, so the result is at least 1.
    /// </summary>
    public static int GetDays(string? period, int amount) => Math.Max(1, amount) * period switch { "week" => 7, "month" => 30, _ => 1 };

    public override bool LoadData(int offerId, int parentOfferId, JObject? itemData)
    {
        _id = itemData.String("id") ?? "";
        _amount = itemData.Int("amount", 1);
        // GetDays would silently treat an unknown period as days, so it has to be rejected here.
        return Parcel.BlessingTypes.Contains(_id);
    }

    public override void WriteData(JObject itemData)
    {
        // Saves the period, because LoadData would reject the public id, such as "7Days", unless
        // it were a listed period.
        itemData["id"] = _id;
        itemData["amount"] = _amount;
    }

    public override void SetIcon(QvSprite sprite, ClipController clip) =>
        sprite.ChangeBundle(CommonUI.current.commonUIBundle, "blessing");

    /// <summary>
    /// Goes by the total, so seven single days cost the same as one week. Other totals, such as 14,
    /// have no price of their own.
    /// </summary>
    public override GameCost? GetPreferredCost(GameCurrency currency) => days switch
    {
        1 => new(GameCurrency.Diamonds, 70),
        7 => new(GameCurrency.Diamonds, 300),
        30 => new(GameCurrency.Diamonds, 650),
        _ => null,
    };

    protected override string description => Localization.GetMessage("BlessingPopup.FastProgress");

    /// <summary>
    /// Tells the player the limit in whole days, rounded down: a maximum of 345,600 seconds reads
    /// as 4. The popup of the offer stays open.
    /// </summary>
    public override void OnUnavailableBuy(Popup? popup) => AlertPopup.Create(Localization.GetMessageFormat(
        "BlessingPopup.CantBuyMoreThan", (int)(Player.current.cache.vars.maxTimeBlessing / SecondsPerDay)));

    protected override bool Give(Player player)
    {
        player.blessing.AddTime(days * SecondsPerDay);
        return true;
    }

    public override JObject Log => new() { ["id"] = id };
}
