/*
 * Two independent errands spend at offers: FindDoor picks the button in the city, and Choose picks
 * the one in the popup that follows. The first buys a blessing while none is active, and the
 * second opens each offer once a day, remembering them by date and id.
 */
namespace Hexbanner.Workbench;

/// <summary>Buys a blessing when the last one has ended.</summary>
internal sealed class BlessingVisit : Errand
{
    public override int minLevel => 8;
    public override int timesADay => 2;
    public override bool isDue => !player.blessing.hasBlessing && player.diamonds >= Savings.PriceOfBlessing;

    protected override Component? FindDoor(CityScreen city) =>
        FirstOpen(EngineObject.FindObjectsOfType<PlayerDiamondsBar>().Select(bar => bar.button));

    /// <summary>
    /// Prices are checked before sorting, so a player who can't pay for the dearest blessing gets
    /// the dearest he can afford.
    /// </summary>
    protected override Component? Choose(Popup popup) => popup switch
    {
        // The longer blessing costs less per day.
        DiamondShopPopup shop when isDue => FirstOpen(shop.GetComponentsInChildren<DiamondShopBlessingSlot>()
            .Select(slot => slot.buyButton).Where(button => player.Check(button.price)).OrderByDescending(button => button.price.value)),
        _ => null,
    };
}

/// <summary>Opens the offers of the day, and takes what is free or cheap.</summary>
internal sealed class OfferVisit : Errand
{
    private readonly HashSet<(DateTime Day, int Offer)> seen = [];

    public override int minLevel => 8;
    public override int timesADay => 8;

    protected override Component? FindDoor(CityScreen city)
    {
        // The condition itself records the offer, so Add must stay last, after the null check.
        // Once all visible offers are seen today, the scroller is tried instead.
        if (EngineObject.FindObjectsOfType<OfferBarSlot>().Find(slot => slot.offer != null && seen.Add((Clock.utcNow.Date, slot.offer.id))) is { } slot)
            return slot._button;
        return FirstOpen(EngineObject.FindObjectOfType<OfferBar>()?._scroller);
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        ComplexBundleOfferPopup or CreatureOfferPopup or BuyCreatureChestOfferPopup or CreatureLotteryPopup =>
            FirstWorthwhile(popup.GetComponentsInChildren<PriceButton>()),
        ProductOfferPopup product => FirstOpen(product.buyButton),
        CreatureChestOfferPopup chest => FirstOpen(chest.applyButton, chest.buyButton),
        _ => null,
    };
}
