/*
 * Describes a bundle sold for money: its goods, the look of its popup and its icon. ReadData takes
 * these from the JSON and accepts the offer only if FilterItems knows the goods, WriteJson stores
 * them again, and Present opens the popup with this offer.
 */
namespace Hexbanner;

/// <summary>The look of a bundle's popup.</summary>
public enum BundleOfferTheme { Default, Holiday, Christmas, NewYear, Halloween, King, League }

/// <summary>Several goods for one price in money.</summary>
[OfferType("bundle")]
public sealed partial class BundleOffer : AdvertisedOffer
{
    /// <summary>
    /// A null list passes FilterItems and doesn't refuse the offer.
    /// </summary>
    public JArray? items;
    public BundleOfferTheme theme;
    public string? icon;

    protected override bool ReadData(JObject? data)
    {
        items = data.Array("items");
        icon = data.String("icon");
        theme = data.String("theme") switch
        {
            "holiday" => BundleOfferTheme.Holiday,
            "christmas" => BundleOfferTheme.Christmas,
            "newyear" => BundleOfferTheme.NewYear,
            "halloween" => BundleOfferTheme.Halloween,
            "king" => BundleOfferTheme.King,
            "league" => BundleOfferTheme.League,
            _ => BundleOfferTheme.Default,
        };
        // The goods are checked last, so none are chosen for the player when the base class has
        // already refused the offer.
        return base.ReadData(data) && FilterItems(id, items);
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        // The lower-case name must match a case in ReadData: NewYear becomes "newyear".
        if (theme != BundleOfferTheme.Default)
            obj["theme"] = theme.ToString().ToLowerInvariant();
        WriteGoods(obj, items, icon);
    }

    public override OfferBarSlot CreateSlot() => OfferBarSlot.Create(icon);

    public override void Present()
    {
        base.Present();
        Popup.Spawn(Popup.Prototype<BundleOfferPopup>()).Configure(this);
    }
}
