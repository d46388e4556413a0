namespace Hexbanner;

/// <summary>A pack of diamonds.</summary>
public sealed partial class DiamondShopSlot : Component
{
    /// <summary>Names of the packs in links to the web shop, smallest first.</summary>
    private static readonly string[] _externalTags = ["crystals1", "crystals5", "crystals10", "crystals20", "crystals50", "crystals100"];

    private const int PictureCount = 6;

    public QvButtonBase buyButton;
    public QvButtonBase helpButton;
    public QvTextMesh goldLabel;
    public QvTextMesh priceLabel;
    public QvSprite image;
    public DiamondsInfoPopup infoPopup;

    /// <summary>Product id of the pack in the store.</summary>
    public string id { get; private set; } = "";

    /// <param name="handler">Buys: gets the product, the offer and the name for the web shop.</param>
    /// <param name="index">Position of the pack, smallest first. Packs beyond the last sprite share that one.</param>
    public void Configure(IapShowcaseProduct product, Action<string, Offer?, string> handler, int index)
    {
        var picture = $"new_crystal_{Math.Min(index + 1, PictureCount)}";
        var amount = product.BaseValue + product.BonusValue;
        id = product.Product.Id;
        goldLabel.text = Tables.FormatAmount(amount);
        priceLabel.text = product.Product.FormattedPriceText;
        image.Play(picture);
        buyButton.Tap = _ => handler(id, null, _externalTags[Math.Min(index, _externalTags.Length - 1)]);
        var cache = Player.current.cache;
        var blessDays = cache.vars.diamondBonus is { } days && index < days.Count ? days[index].Int() : 0;
        var blessPoints = (int)Math.Round(amount * cache.diamondToBlessing);
        helpButton.Tap = _ =>
        {
            var popup = Popup.Spawn(infoPopup);
            popup.diamonds = amount;
            popup.iconSprite = picture;
            popup.blessDays = blessDays;
            popup.blessPoints = blessPoints;
        };
        helpButton.Explain(() => new Hint(Localization.GetMessage("DiamondsInfoPopup.BonusPurchase"), DiamondsInfoPopup.Describe(blessDays, blessPoints)));
    }
}

/// <summary>Explains which bonuses come with a pack of diamonds.</summary>
public sealed partial class DiamondsInfoPopup : Popup
{
    public QvButtonBase _okButton;
    public QvTextMesh _diamondsLabel;
    public QvTextMesh _blessDaysLabel;
    public QvTextMesh _blessPointsLabel;
    public QvSprite _image;

    /// <summary>Opacity of the line about free days of blessing; hidden when there are none.</summary>
    public QvOpacityController _daysObj;

    public int diamonds;
    public int blessDays;
    public int blessPoints;
    public string iconSprite = "";

    /// <summary>The bonuses in lines of a tooltip.</summary>
    internal static string Describe(int days, int points) => string.Join('\n', ((string[])
    [
        points < 1 ? "" : Localization.GetMessageFormat("DiamondsInfoPopup.BlessPointsPurchase", points),
        days < 1 ? "" : Localization.GetMessageFormat("DiamondsInfoPopup.BlessBonusPurchase", days),
    ]).Where(line => line != ""));

    protected override void OnConfigure()
    {
        _okButton.Tap = CloseHandler;
        _diamondsLabel.text = new GameCost(GameCurrency.Diamonds, diamonds).ToString();
        _blessDaysLabel.text = Localization.GetMessageFormat("DiamondsInfoPopup.BlessBonusPurchase", blessDays);
        _blessPointsLabel.text = Localization.GetMessageFormat("DiamondsInfoPopup.BlessPointsPurchase", blessPoints);
        _daysObj.opacity = blessDays < 1 ? 0 : 1;
        _image.Play(iconSprite);
    }
}
