namespace Hexbanner;

/// <summary>Sells the chests of a <see cref="CreatureChestOffer"/> one by one. Each can contain the offered creature.</summary>
public sealed partial class BuyCreatureChestOfferPopup : Popup
{
    public QvTextMesh title;
    public QvTextMesh descriptionResult;
    public QvButtonBase exitButton;
    public PriceButton diamondBuyButton;

    /// <summary>Hidden once no more chests can be had for gold.</summary>
    public PriceButton goldBuyButton;

    public QvOpacityController goldNode;
    public FigureView figure;

    public CreatureChestOffer? offer;

    private GameCost _diamondPrice, _goldPrice;

    /// <summary>The number of creatures in a chest for a player who has none of the kind yet.</summary>
    private int _amount;

    private static Player player => Player.current;

    protected override void OnConfigure()
    {
        exitButton.Tap = CloseHandler;
        if (offer is null)
            return;
        diamondBuyButton.Tap = _ => Buy(offer, _diamondPrice);
        goldBuyButton.Tap = _ => Buy(offer, _goldPrice);
        figure.Show(offer.creature);
        this.Listen(player.onSuccessfulCreatureChest, () => Refresh(offer));
        this.Listen(player.offers.onPurchaseCounted, () => Refresh(offer));
        Refresh(offer);
    }

    private void Refresh(CreatureChestOffer offer)
    {
        diamondBuyButton.Set(_diamondPrice = new(GameCurrency.Diamonds, offer.diamondCost));
        goldBuyButton.Set(_goldPrice = new(GameCurrency.Gold, offer.goldCost));
        goldNode.opacity = offer.availableBuyForGold ? 1 : 0;
        goldBuyButton.IsEnabled = offer.availableBuyForGold;

        var creature = offer.creature;
        var isOwned = player.GetAvaliableUnit(creature.className) is not null;
        var most = creature.GetMaxCreatures(player.mainEquipPreset);
        // The squad grows with each unsuccessful attempt, up to a limit.
        var share = Math.Max(offer.percent, Math.Min(offer.attemptsLeadMax, offer.percent + offer.attemptsLeadFactor * offer.attempts));
        _amount = Math.Max(1, (int)(share * most));
        var probability = (isOwned ? offer.secondaryProbability : offer.primaryProbability) + offer.virtualChance * offer.attempts;
        var chance = Math.Min(100, (int)MathF.Ceiling(MathF.Round(probability * 100, 3)));
        title.text = Localization.GetMessage(isOwned ? "BuyCreatureChestOfferPopup.SeekCreature" : "BuyCreatureChestOfferPopup.NewCreature");
        var text = isOwned
            ? Localization.GetMessageFormat("BuyCreatureChestOfferPopup.SquadChance2", chance, creature.title, offer.minAmount, offer.maxAmount)
            : Localization.GetMessageFormat("BuyCreatureChestOfferPopup.SquadChance", chance, creature.title, _amount, most);
        descriptionResult.text = offer.accumulation > 0
            ? $"{text}\n\n" + Localization.GetMessageFormat("BuyCreatureChestOfferPopup.Attempts", offer.attempts, offer.accumulation)
            : text;
    }

    /// <summary>The server draws the contents, which arrive with its reply to the save.</summary>
    private void Buy(CreatureChestOffer offer, GameCost cost) => ExchangeOrder.Place(
        new CreatureChestOperation(ExchangeOperation.GetTimestamp(), offer, cost, _amount), this,
        question: Localization.GetMessageFormat("BuyCreatureChestOfferPopup.LegendaryChest", cost));
}
