/*
 * Sells blessing time from one offer, either for money through the handler passed to Configure or
 * for diamonds. Configure reads the offer once and stores the days and the diamond cost, which the
 * later tap callbacks use. A money tap goes through the time check and then to the handler. A
 * diamond tap asks for confirmation first, then BuyForDiamonds checks the time, spends, adds the
 * time, logs and saves, in that order.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>A number of days of blessing, sold for money or diamonds.</summary>
public sealed partial class DiamondShopBlessingSlot : Component
{
    private const int SecondsPerDay = 86400;

    private static readonly string[] _externalTags = ["bless_small", "bless_big"];
    private static readonly string[] _tags = ["key_small_gold", "key_big_gold"];

    public PriceButton buyButton;
    public QvTextMesh durationLabel;
    public QvSprite image;

    private HiddenOffer _offer = new();
    private int _days;
    private int _diamondsCost;

    private static Player player => Player.current;

    /// <summary>
    /// In seconds, the unit of the blessing timer: 7 days give 7 * 86400 = 604800.
    /// </summary>
    private float _blessTime => _days * SecondsPerDay;

    private string days => Localization.GetMessageFormat("Common.DayCount", _days);

    /// <param name="product">Null when the blessing costs diamonds, or the store doesn't sell it.</param>
    /// <param name="handler">Buys for money: gets the product, the offer and the name for the web shop.</param>
    public void Configure(IapShowcaseProduct? product, Action<string, Offer?, string> handler, int index, JValue? offer)
    {
        _offer = HiddenOffer.Read(offer);
        // Accepts plain digits only, without sign or spaces. A missing, malformed or overflowing
        // amount leaves 0 days.
        _ = int.TryParse(offer.Object("data").Object("itemData").String("amount"), NumberStyles.None, CultureInfo.InvariantCulture, out _days);
        // An offer that names a product gets cost 0, so if the store lacks that product the button
        // ends in the unavailable branch below instead of selling for diamonds. A missing price
        // gives -1 and ends there too.
        _diamondsCost = string.IsNullOrEmpty(_offer.product) ? offer.Object("data").Int("priceValue", -1) : 0;
        durationLabel.text = days;
        // The index must be 0 or 1, because both tag arrays have two entries.
        image.Play(_tags[index]);
        var hint = new Hint(Localization.GetMessageFormat("ComplexBundleBlessing.Blessing", _days), Localization.GetMessage("DiamondShopPopup.BlessDays"));
        Kit.HintArea(durationLabel.transform, -26, 0, 150, 56).Explain(() => hint);
        buyButton.Explain(() => hint);
        if (product is { } sold)
        {
            buyButton.text = sold.Product.FormattedPriceText;
            buyButton.Tap = _ => OnBuy(() => handler(sold.Product.Id, _offer, _externalTags[index]));
        }
        else if (_diamondsCost > 0)
        {
            buyButton.Set(new GameCost(GameCurrency.Diamonds, _diamondsCost));
            buyButton.Tap = _ => OnBuyDiamonds();
        }
        else
        {
            buyButton.text = "???";
            buyButton.Tap = _ => AlertPopup.Create(Localization.GetMessage("BundleOfferPopup.PurchaseDisableAtMoment"));
        }
    }

    private void OnBuy(Action buy)
    {
        if (CheckTime())
            buy();
    }

    /// <summary>Shows an alert and returns false when the blessing would exceed its maximum duration.</summary>
    private bool CheckTime()
    {
        if (player.blessing.CanAddTime(_blessTime))
            return true;
        // The limit is kept in seconds and shown in whole days, rounded down: 2592000 becomes 30.
        AlertPopup.Create(Localization.GetMessageFormat(
            "BlessingPopup.CantBuyMoreThan", (int)(player.cache.vars.maxTimeBlessing / SecondsPerDay)));
        return false;
    }

    private void OnBuyDiamonds() =>
        PromptPopup.Ask(Localization.GetMessageFormat(
            "BlessingPopup.BuyBlessingFor", _days, new GameCost(GameCurrency.Diamonds, _diamondsCost)), BuyForDiamonds);

    private void BuyForDiamonds()
    {
        // Checked here, after the prompt was confirmed, and before spending; otherwise the player
        // could pay for time that can't be added.
        if (!CheckTime())
            return;
        if (!player.SpendDiamonds(_diamondsCost, "Blessing", "custom"))
        {
            AlertPopup.Create(Localization.GetMessage("SpellsCastPopup.NotEnoughDiamond"));
            return;
        }
        // Read before AddTime, so that the log holds the time on both sides of the purchase.
        var before = (int)MathF.Round(player.blessing.time);
        player.blessing.AddTime(_blessTime);
        player.LogAction("buy.blessing", new JObject
        {
            ["type"] = "custom",
            ["days"] = _days.ToString(CultureInfo.InvariantCulture),
            ["diamonds"] = -_diamondsCost,
            ["beforeTime"] = before,
            ["afterTime"] = (int)MathF.Round(player.blessing.time),
            ["timezone"] = Clock.localNow.Offset.ToString(),
        });
        player.Save(false);
        AlertPopup.Create(Localization.GetMessageFormat("DiamondShopBlessingSlot.Consumed", _days));
    }
}
