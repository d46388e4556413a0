namespace Hexbanner;

/// <summary>When an offer opens by itself.</summary>
public enum OfferShowMode { None, Once, Daily, City }

/// <summary>A sale that the server made up for this player.</summary>
public abstract class Offer
{
    /// <summary>All offers are read anew: whoever remembers something of one has to forget it.</summary>
    public static readonly Event onResetOffers = new();

    public int id;
    public string? promo;
    public string? typeId;

    /// <summary>The smaller is the more important.</summary>
    public int priority;

    public bool isVisible = true;

    /// <summary>For offers that are sold for money.</summary>
    public string? product;

    /// <summary>The offer that this one is a part of, or -1.</summary>
    public int parentId = -1;

    public int amountBuy;
    public OfferShowMode showMode;

    /// <summary>The smallest date for never.</summary>
    public DateTime lastShowTimeUtc;

    public bool isAccepted => amountBuy > 0;

    public abstract bool isExpired { get; }

    /// <summary>Null for an offer without an end.</summary>
    public virtual double? secondsLeft => null;

    /// <summary>Whether the offer is over when its product can't be had any more.</summary>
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

    /// <summary>Takes what the server says when the offer begins. False when there is nothing to offer.</summary>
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

    /// <summary>Takes what is for sale, of the server's answer or of a save. False when it can't be sold.</summary>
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

    /// <summary>False when the offer is over.</summary>
    public virtual bool Step(float dt) => true;

    public abstract void End();

    /// <summary>The offer's button in the city, if it has one.</summary>
    public virtual OfferBarSlot? CreateSlot() => null;

    /// <summary>Opens the offer.</summary>
    public virtual void Present() => lastShowTimeUtc = Clock.utcNow;

    public void OnBuy()
    {
        amountBuy++;
        Player.current.Save(false);
    }

    public static void Reset() => onResetOffers.Fire();
}

/// <summary>Stands for an offer of the server in screens that sell without one of the player's.</summary>
public sealed class HiddenOffer : Offer
{
    public override bool isExpired => false;

    /// <param name="data">As the server describes it.</param>
    public static HiddenOffer Read(JValue? data)
    {
        var offer = new HiddenOffer();
        offer.Construct(data.Int("id"), data.String("type") ?? "", data.Int("priority"), data.Int("parentId", -1),
            data.String("product"), data.String("promo"));
        return offer;
    }

    public override void End() { }
}
