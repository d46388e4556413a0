namespace Hexbanner;

/// <summary>When the offer's popup opens without a click.</summary>
public enum OfferShowMode { None, Once, Daily, City }

/// <summary>A sale that the server offers to this player.</summary>
public abstract class Offer
{
    /// <summary>
    /// Fires before the offers are read from a save. References to earlier offers are invalid from then on.
    /// </summary>
    public static readonly Event onResetOffers = new();

    public int id;
    public string? promo;
    public string? typeId;

    /// <summary>A smaller number is more important.</summary>
    public int priority;

    public bool isVisible = true;

    /// <summary>The payment service's id of the product, for offers that are sold for money.</summary>
    public string? product;

    /// <summary>The id of the bundle that the offer is a part of, or -1.</summary>
    public int parentId = -1;

    public int amountBuy;
    public OfferShowMode showMode;

    /// <summary>When the popup was last opened; default for never.</summary>
    public DateTime lastShowTimeUtc;

    public bool isAccepted => amountBuy > 0;

    /// <summary>What the button in the city calls it.</summary>
    public virtual string headline => Localization.GetMessage("BundleOfferPopup.Display2");

    public abstract bool isExpired { get; }

    /// <summary>Null for an offer without a deadline.</summary>
    public virtual double? secondsLeft => null;

    /// <summary>Whether the offer ends when the server refuses a purchase because it isn't available.</summary>
    public virtual bool endOnPurchaseUnavailable => true;

    public virtual void Construct(int id, string typeId, int priority, int parentId, string? productId, string? promo)
    {
        this.id = id;
        this.typeId = typeId;
        this.priority = priority;
        product = productId;
        this.promo = promo;
        this.parentId = parentId < 1 ? -1 : parentId;
    }

    /// <summary>Reads the server's reply to "describeOffer". False when the offer can't be sold.</summary>
    public virtual bool ReadRequest(OfferInfoCache info, JObject? request)
    {
        isVisible = request.Bool("isVisible", true);
        return ReadData(request.Object("data"));
    }

    /// <param name="baseTimestampUtc">When the save was written.</param>
    public virtual bool ReadJson(JObject obj, DateTime baseTimestampUtc)
    {
        lastShowTimeUtc = obj.DateTimeUtc("lastShowTime");
        amountBuy = obj.Int("amountBuy");
        isVisible = obj.Bool("isVisible", true);
        return ReadData(obj);
    }

    public virtual void WriteJson(JObject obj)
    {
        if (showMode != OfferShowMode.None)
            obj["show"] = showMode.ToString().ToLowerInvariant();
        if (lastShowTimeUtc != default)
            obj["lastShowTime"] = lastShowTimeUtc;
        obj["isVisible"] = isVisible;
        obj["amountBuy"] = amountBuy;
    }

    /// <summary>Reads the keys that the server's reply and a save have in common. False when the offer can't be sold.</summary>
    protected virtual bool ReadData(JObject? data)
    {
        showMode = data.String("show") switch
        {
            "once" => OfferShowMode.Once,
            "daily" => OfferShowMode.Daily,
            "city" => OfferShowMode.City,
            _ => OfferShowMode.None,
        };
        return true;
    }

    /// <summary>Advances the countdown. False when the offer has expired.</summary>
    public virtual bool Step(float dt) => true;

    public abstract void End();

    /// <summary>Creates the offer's button in the <see cref="OfferBar"/>; null for an offer without one.</summary>
    public virtual OfferBarSlot? CreateSlot() => null;

    /// <summary>Opens the offer's popup.</summary>
    public virtual void Present() => lastShowTimeUtc = Clock.utcNow;

    /// <param name="change">1 for a purchase, -1 if the server has refused it.</param>
    public virtual void CountPurchase(int change, GameCurrency currency) => amountBuy = Math.Max(0, amountBuy + change);

    public void OnBuy()
    {
        amountBuy++;
        Player.current.Save(false);
    }

    public static void Reset() => onResetOffers.Fire();
}

/// <summary>
/// An offer that isn't among the player's offers. Popups that sell a product by such an offer pass it to the purchase.
/// </summary>
public sealed class HiddenOffer : Offer
{
    public override bool isExpired => false;

    /// <param name="data">The server's description of the offer.</param>
    public static HiddenOffer Read(JValue? data)
    {
        var offer = new HiddenOffer();
        offer.Construct(data.Int("id"), data.String("type") ?? "", data.Int("priority"), data.Int("parentId", -1),
            data.String("product"), data.String("promo"));
        return offer;
    }

    public override void End() { }
}
