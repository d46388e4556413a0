/*
 * Tracks a timed offer that hands out presents up to a maximum. A server reply enters through
 * ReadRequest and a save through ReadJson; both set the counters before the base class leads to
 * ReadData, whose result decides whether the offer is kept. WriteJson stores the state for
 * ReadJson, and Refresh updates the counters and the deadline of an existing offer.
 */
namespace Hexbanner;

/// <summary>Presents for large enough purchases of diamonds.</summary>
[OfferType("presentBundle")]
public sealed class PresentBundleOffer : TimeOffer
{
    /// <summary>The smallest purchase that brings a present.</summary>
    public int minDiamonds;

    /// <summary>The number of presents, and how many of them the player has received.</summary>
    public int maxAmount, amount;

    public JArray? items;
    public string? icon;

    public override bool ReadRequest(OfferInfoCache info, JObject? request)
    {
        maxAmount = Math.Max(0, request.Int("maxAmount"));
        amount = 0;
        return base.ReadRequest(info, request);
    }

    public override bool ReadJson(JObject obj, DateTime baseTimestampUtc)
    {
        maxAmount = Math.Max(0, obj.Int("maxAmount"));
        amount = obj.Int("amount");
        return base.ReadJson(obj, baseTimestampUtc);
    }

    protected override bool ReadData(JObject? data)
    {
        minDiamonds = Math.Max(0, data.Int("minDiamonds"));
        items = data.Array("items");
        icon = data.String("icon");
        // Missing data refuses the offer before FilterItems is reached.
        return base.ReadData(data) && data is not null && BundleOffer.FilterItems(id, items);
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        if (maxAmount != 0)
        {
            obj["maxAmount"] = maxAmount;
            obj["amount"] = amount;
        }
        if (minDiamonds != 0)
            obj["minDiamonds"] = minDiamonds;
        BundleOffer.WriteGoods(obj, items, icon);
    }

    /// <summary>Updates the offer from the server's reply to "refreshOffer".</summary>
    public void Refresh(JObject? result)
    {
        // A key that the reply lacks keeps its current value. The counters are at the top level,
        // but minDiamonds is inside "data".
        maxAmount = result.Int("maxAmount", maxAmount);
        amount = result.Int("amount", amount);
        minDiamonds = Math.Max(0, result.Object("data").Int("minDiamonds", minDiamonds));
        var now = result.DateTimeUtc("now");
        var activeTo = result.DateTimeUtc("activeTo");
        if (result.Double("duration") != 0 || now == default || activeTo == default)
            return;
        // The time left is measured between two server times and then added to the local clock, so
        // a wrong local clock doesn't change it: now 12:00 and activeTo 12:30 give 1800 seconds
        // from this moment.
        _seconds = Math.Max(0, (activeTo - now).TotalSeconds);
        endsOnUtc = Clock.utcNow.AddSeconds(_seconds);
    }

    public override OfferBarSlot CreateSlot() => OfferBarSlot.Create(icon);

    public override void Present()
    {
        base.Present();
        Popup.Spawn(Popup.Prototype<PresentBundleOfferPopup>()).Configure(this);
    }
}
