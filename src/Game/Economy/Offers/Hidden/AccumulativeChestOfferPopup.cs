namespace Hexbanner;

/// <summary>
/// The warrior's chest, which collects diamonds. It opens for free after some time; a full one can be opened for money before.
/// </summary>
public sealed partial class AccumulativeChestOfferPopup : HiddenOfferPopup
{
    public const string ExternalTag = "warriorchest";

    private const int ServerId = 13;

    public QvTextMesh _currentAmount;
    public ProgressBar fullness;
    public QvTextMesh _commonDescriptionText;
    public QvTextMesh _maxLimitPurchaseText;
    public QvOpacityController timeRow;
    public Countdown _timeText;

    /// <summary>What fills the chest. Beginners have no tasks yet, so they read when those begin.</summary>
    internal static string description => Localization.GetMessage("AccumulativeChestOfferPopup.Description")
        + (Player.current.level < Task.MinLevel ? " " + Localization.GetMessageFormat("AccumulativeChestOfferPopup.TasksFrom", Task.MinLevel) : "");

    public AccumulativeChest chest = AccumulativeChest.Read(null);

    protected override string tag => ExternalTag;

    protected override bool isIapSupportRequired => !chest.openFree && base.isIapSupportRequired;

    protected override void OnConfigure()
    {
        _currentAmount.text = chest.GetAmountText("ff7f2a");
        fullness.Set(Math.Min(chest.currentDiamonds, chest.maxDiamonds), chest.maxDiamonds);
        _commonDescriptionText.text = chest.isFull
            ? Localization.GetMessageFormat("AccumulativeChestOfferPopup.MaxLimit", chest.maxDiamonds)
            : description;
        offerData = chest.openFree ? null : chest.offerData;
        _maxLimitPurchaseText.text = offerData is null
            ? ""
            : Localization.GetMessageFormat("AccumulativeChestOfferPopup.MaxLimitPurchaseLimit1", chest.maxFreeDiamonds);
        base.OnConfigure();
        if (chest.openFree)
            _buyButton.text = Localization.GetMessage("AccumulativeChestOfferPopup.EndMonth");
        _timeText.Follow(() => chest.secondsLeft, EndWaiting);
    }

    private void EndWaiting()
    {
        timeRow.opacity = 0;
        if (!chest.openFree)
        {
            // The chest is free now, so its state has to be requested again. Before the popup has appeared, this is called for a chest
            // without a time limit, which never becomes free.
            if (isAppeared)
                Finish();
            return;
        }
        _commonDescriptionText.text = Localization.GetMessage("AccumulativeChestOfferPopup.Ready");
        _buyButton.text = chest.GetCollectText("AccumulativeChestOfferPopup.Collect");
        _buyButton.IsEnabled = chest.currentDiamonds > 0;
        _buyButton.Tap = _ => Collect();
    }

    /// <summary>Opens the chest. The diamonds arrive with the server's reply to the save.</summary>
    private void Collect() => ExchangeOrder.Place(
        new ChestOperation(
            ExchangeOperation.GetTimestamp(), ChestType.WarriorChest, new GameCost(GameCurrency.Gold, 0), ServerId, -1, null),
        whenDelivered: Finish);
}
