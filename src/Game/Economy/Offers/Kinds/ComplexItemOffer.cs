using System.Collections;

namespace Hexbanner;

/// <summary>How a part of a bundle is priced. Discounts are relative to the usual price of the good.</summary>
public enum TypePriceItem
{
    DiamondDiscountPrice,
    GoldDiscountPrice,
    DiamondPrice,
    GoldPrice,
    Purchase,
    DynamicDiamondPrice,
    DynamicGoldPrice,
}

/// <summary>One part of a <see cref="ComplexBundleOffer"/>, which ends together with the bundle.</summary>
[OfferType("complexItem")]
public sealed class ComplexItemOffer : Offer
{
    public ComplexBundleType type;

    public TypePriceItem typePrice;

    /// <summary>A price, or a discount in percent.</summary>
    public int priceValue;

    /// <summary>The change of the price with each purchase.</summary>
    public int priceValueIncrement;

    /// <summary>The price of a spell that the player doesn't have yet; 0 for the usual one.</summary>
    public int priceUnavailableSpell;

    /// <summary>The most that can be bought.</summary>
    public int maxAmount;

    private string? _typeId;

    private Offer? _parentOffer => Player.current.offers.activeOffers.FirstOrDefault(offer => offer.id == parentId);

    public override double? secondsLeft => _parentOffer?.secondsLeft ?? 0;

    public override bool isExpired => secondsLeft <= 0;

    public bool isSoldOut => amountBuy >= maxAmount;

    public int Cost => GetCost(amountBuy);
    public int dynamicCost => GetCost(type.dynamicValue);

    public bool IsUnavailableSpell => priceUnavailableSpell > 0 && type is ComplexBundleSpell
        && Player.current.GetAvailableSpellNew(type.id) is null;

    private bool hasIncrement => typePrice is TypePriceItem.DiamondPrice or TypePriceItem.GoldPrice
        or TypePriceItem.DynamicDiamondPrice or TypePriceItem.DynamicGoldPrice;

    /// <summary>How much the price rises with each purchase; null when it doesn't.</summary>
    public GameCost? increment => priceValueIncrement > 0 && typePrice is TypePriceItem.DiamondPrice or TypePriceItem.GoldPrice
        ? new(typePrice == TypePriceItem.DiamondPrice ? GameCurrency.Diamonds : GameCurrency.Gold, priceValueIncrement)
        : null;

    /// <summary>The price after a number of purchases. It never falls below 30 % of the first price.</summary>
    private int GetCost(int times) => IsUnavailableSpell
        ? priceUnavailableSpell
        : Math.Max((int)((priceValue * 3L + 9) / 10), priceValue + times * priceValueIncrement);

    /// <summary>
    /// The price in gold or diamonds. For goods that are sold for money, their usual price. Null for a good without one.
    /// </summary>
    public GameCost? GetGameCost()
    {
        var currency = typePrice is TypePriceItem.DiamondDiscountPrice or TypePriceItem.DiamondPrice or TypePriceItem.DynamicDiamondPrice
            ? GameCurrency.Diamonds
            : GameCurrency.Gold;
        switch (typePrice)
        {
            case TypePriceItem.DiamondPrice or TypePriceItem.GoldPrice:
                return new(currency, Cost);
            case TypePriceItem.DynamicDiamondPrice or TypePriceItem.DynamicGoldPrice:
                return new(currency, dynamicCost);
            default:
                return type.GetPreferredCost(currency) is { } usual
                    ? usual with { value = (int)Math.Max(0, Math.Round(usual.value * (100 - priceValue) / 100.0)) }
                    : null;
        }
    }

    /// <summary>The discount in percent; 0 when there is none to show.</summary>
    public int GetPercentOff()
    {
        if (type.GetDiscount > 0)
            return type.GetDiscount;
        switch (typePrice)
        {
            case TypePriceItem.DiamondDiscountPrice or TypePriceItem.GoldDiscountPrice:
                return Math.Min(priceValue, 100);
            case TypePriceItem.DiamondPrice or TypePriceItem.GoldPrice when GetGameCost() is { value: > 0 } price
                && type.GetPreferredCost(price.currency) is { value: > 0 } usual && usual.currency == price.currency:
                return Math.Max(0, 100 - (int)((long)price.value * 100 / usual.value));
            default:
                return 0;
        }
    }

    public override bool ReadRequest(OfferInfoCache info, JObject? request)
    {
        maxAmount = request.Int("maxAmount");
        return base.ReadRequest(info, request);
    }

    public override bool ReadJson(JObject obj, DateTime baseTimestampUtc)
    {
        maxAmount = obj.Int("maxAmount");
        return base.ReadJson(obj, baseTimestampUtc);
    }

    protected override bool ReadData(JObject? data)
    {
        _typeId = data.String("itemType");
        if (!base.ReadData(data) || ComplexBundleType.GetType(_typeId) is not { } good
            || !good.LoadData(id, parentId, data.Object("itemData"))
            || !Enum.TryParse(data.String("priceType"), out typePrice) || typePrice.ToString() != data.String("priceType")
            || typePrice == TypePriceItem.Purchase == string.IsNullOrEmpty(product))
            return false;
        type = good;
        priceValue = data.Int("priceValue");
        priceUnavailableSpell = good is ComplexBundleSpell ? data.Int("priceValueNew") : 0;
        priceValueIncrement = hasIncrement ? data.Int("priceValueIncrement") : 0;
        return priceValue >= 0;
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        obj["maxAmount"] = maxAmount;
        obj["priceType"] = typePrice.ToString();
        obj["priceValue"] = priceValue;
        obj["itemType"] = _typeId;
        obj["priceValueNew"] = priceUnavailableSpell;
        var itemData = new JObject();
        type.WriteData(itemData);
        obj["itemData"] = itemData;
        if (hasIncrement)
            obj["priceValueIncrement"] = priceValueIncrement;
    }

    public override OfferBarSlot CreateSlot() => OfferBarSlot.Create("chest");

    /// <summary>Parts are shown in the popup of their bundle.</summary>
    public override void Present() { }

    public override void End() => Player.current.offers.EndOffer(id, amountBuy, isAccepted);

    /// <summary>
    /// Buys one for gold or diamonds. The flag tells whether that has succeeded; otherwise the player keeps his money.
    /// </summary>
    public IEnumerator Apply(ValueRef<bool> result)
    {
        var player = Player.current;
        var price = GetGameCost();
        result.Value = false;
        if (isSoldOut || !type.isAvailableBuy)
            yield break;
        if (!type.spendCost)
        {
            // An exchange operation takes the price and counts the purchase.
            yield return type.Apply(price, result, id);
            yield break;
        }
        if (price is not null && !player.Spend(price.Value, "ComplexBundleOffer", type.id))
            yield break;
        yield return type.Apply(price, result, id);
        if (result.Value)
            OnBuy();
        else if (price is not null)
            player.ReturnCost(price.Value);
    }
}
