/*
 * Carries the advertised price advantage of an offer for money between JSON and the text the
 * player reads. AdvertisedOffer reads display and displayValue, writes them back and words them in
 * GetHeadline; DiamondsOffer adds the number of diamonds and opens its popup. The overrides handle
 * their own keys and leave the rest to the base class, whose result also decides whether the offer
 * is accepted.
 */
namespace Hexbanner;

/// <summary>What the headline advertises: a multiple of the usual amount, or a discount in percent.</summary>
public enum BundleOfferDisplay { Default, Times, Percent }

/// <summary>An offer for money whose headline advertises a better price than usual.</summary>
public abstract class AdvertisedOffer : TimeOffer
{
    public BundleOfferDisplay display;
    public float displayValue;

    protected override bool ReadData(JObject? data)
    {
        displayValue = data.Float("displayValue");
        // A value of 0 or less wins over the display key: "percent" with 0 becomes Default. An
        // unknown word becomes Default too, without refusing the offer.
        display = displayValue <= 0 ? BundleOfferDisplay.Default : data.String("display") switch
        {
            "times" => BundleOfferDisplay.Times,
            "percent" => BundleOfferDisplay.Percent,
            _ => BundleOfferDisplay.Default,
        };
        // An offer without a product can't be sold for money and is refused. The product is tested
        // only after the base call has run.
        return base.ReadData(data) && data is not null && !string.IsNullOrEmpty(product);
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        // Has to give the words that ReadData matches, so renaming an enum member changes the
        // JSON: Times is written as "times".
        if (display != BundleOfferDisplay.Default)
            obj["display"] = display.ToString().ToLowerInvariant();
        if (displayValue > 0)
            obj["displayValue"] = displayValue;
    }

    /// <summary>Null when there is no advantage to advertise.</summary>
    public string? GetHeadline()
    {
        var value = Utilities.FormatDecimal(displayValue);
        return display switch
        {
            BundleOfferDisplay.Percent => Localization.GetMessageFormat("BundleOfferPopup.Discount", value),
            BundleOfferDisplay.Times => Localization.GetMessageFormat("BundleOfferPopup.Advantage", value, QvText.Decline(
                displayValue, Localization.GetMessage("Common.Once"), Localization.GetMessage("Common.Once2"),
                Localization.GetMessage("Common.OnceMany"))),
            _ => null,
        };
    }
}

/// <summary>A pack of diamonds.</summary>
[OfferType("diamonds")]
public sealed class DiamondsOffer : AdvertisedOffer
{
    public int amount;

    protected override bool ReadData(JObject? data)
    {
        amount = data.Int("amount");
        return base.ReadData(data);
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        obj["amount"] = amount;
    }

    public override OfferBarSlot CreateSlot() => OfferBarSlot.Create("diamonds");

    public override void Present()
    {
        base.Present();
        Popup.Spawn(Popup.Prototype<DiamondsOfferPopup>()).Configure(this);
    }
}
