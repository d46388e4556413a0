namespace Hexbanner;

/// <summary>
/// The lottery for a special creature. Each attempt costs more and has a higher chance than the one before; the last one is
/// certain.
/// </summary>
public sealed partial class CreatureLotteryPopup : CreatureStagePopup<CreatureOffer>
{
    /// <summary>The squad that the player can win takes this share of his leadership.</summary>
    private const float WonLeadership = 0.8f;

    public PriceButton buyButton;
    public QvTextMesh descripiton;
    public QvTextMesh attemptsLabel;
    public QvTextMesh lowerDescription;
    public ProgressBar guaranteeBar;

    public int tier;

    /// <summary>Called when the player has won the creature.</summary>
    public Action? OnSuccessRefresh;

    // The rules of the tier: chances in percent, prices in diamonds.
    private float _chance, _visualInc;
    private int _guarantee;
    private int _diamondsBase, _diamondsStep;

    private GameCost _price;

    protected override bool isIapSupportRequired => false;

    /// <param name="won">Called when the player has won the creature.</param>
    public static CreatureLotteryPopup Open(CreatureMetadata creature, int tier, Action won)
    {
        var offer = new CreatureOffer();
        offer.ResolveExtraData(creature);
        var popup = Spawn(Prototype<CreatureLotteryPopup>());
        popup.tier = tier;
        popup.OnSuccessRefresh = won;
        popup.Configure(offer);
        return popup;
    }

    protected override void Fill(CreatureOffer offer)
    {
        if (player.cache.vars.specialTiers is not { } tiers || tier < 1 || tier > tiers.Count || tiers[tier - 1] is not JArray { Count: >= 5 } row)
        {
            Close();
            return;
        }
        _chance = row[0].Float();
        _visualInc = row[1].Float();
        _guarantee = row[2].Int();
        _diamondsBase = row[3].Int();
        _diamondsStep = row[4].Int();
        var creature = offer.creature;
        buyButton.Tap = _ => OnBuyTap(creature);
        this.Listen(player.onCreatureLotteryConsume, attempts => Refresh(creature, attempts));
        this.Listen(player.onSuccessfulCreatureLotteryConsume, Win);
        Refresh(creature, player.GetSpecialUnitAttempts(creature.className));
    }

    private void Refresh(CreatureMetadata creature, int attempts)
    {
        var leadership = player.GetAttributeValue(PlayerAttribute.LeadershipBase, player.mainEquipPreset);
        var amount = Math.Max(1, (int)(leadership * WonLeadership / Math.Max(1, creature.leadership)));
        var chance = (int)MathF.Round(_chance + _visualInc * attempts);
        _price = new GameCost(GameCurrency.Diamonds, _diamondsBase + attempts * _diamondsStep);
        buyButton.Set(_price);
        descripiton.text = Localization.GetMessage("CreatureLotteryPopup.OnlyEvents");
        attemptsLabel.text = Localization.GetMessageFormat(
            "CreatureLotteryPopup.Chance", Localization.isRightPercentLanguage ? $"{chance}%" : $"%{chance}", amount);
        lowerDescription.text = Localization.GetMessageFormat("CreatureLotteryPopup.Guarantee", attempts, _guarantee);
        guaranteeBar.Set(attempts, _guarantee);
    }

    private void Win()
    {
        OnSuccessRefresh?.Invoke();
        Close();
    }

    /// <summary>The server draws, and the creatures arrive with its reply to the save.</summary>
    private void OnBuyTap(CreatureMetadata creature) => ExchangeOrder.Place(
        new CreatureLotteryOperation(ExchangeOperation.GetTimestamp(), _price, creature.className), this,
        question: player.Check(_price) ? Localization.GetMessageFormat("CreatureLotteryPopup.WantParticipate", _price) : null);
}
