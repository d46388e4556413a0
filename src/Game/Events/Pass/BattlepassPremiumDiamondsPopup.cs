/*
 * Offers the premium pass at a price in diamonds above two rows of the rewards that it opens. The
 * opener sets the cost, reward lists, season end and action after spawning, and OnConfigure reads
 * them. A confirmed order ends in Finish, which calls action and closes the popup.
 */
namespace Hexbanner;

/// <summary>Sells the premium pass for diamonds, and shows what it gives.</summary>
public sealed class BattlepassPremiumDiamondsPopup : Popup
{
    public QvButtonBase _closeButton;
    public PriceButton _buyButton;
    public PremiumRewards rewards;

    /// <summary>
    /// Used three times: on the button, in the question and in the order, so the player pays the
    /// price he saw.
    /// </summary>
    public GameCost cost;

    /// <summary>Premium rewards [kind, amount] of levels that the player has reached.</summary>
    public JArray? availableData;

    /// <summary>Those of levels that he can still reach.</summary>
    public JArray? potentialData;

    /// <summary>Called after the purchase.</summary>
    public Action? action;

    [Template("Popups/BattlepassPremiumDiamondsPopup")]
    private static BattlepassPremiumDiamondsPopup Template() => Kit.Popup<BattlepassPremiumDiamondsPopup>((it, at) =>
    {
        var window = Kit.Window(at, "Battlepass.PremiumWindow", WindowStyle.Night, width: 900);
        it._closeButton = window.close;
        it.rewards = PremiumRewards.Add(window.content);
        it._buyButton = Kit.PriceButton(window.actions, "Battlepass.Buy", ButtonLook.Main);
    });

    [Example("battle-pass-buy")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<BattlepassPremiumDiamondsPopup>());
        popup.cost = new GameCost(GameCurrency.Diamonds, 400);
        (popup.availableData, popup.potentialData) = PremiumRewards.Sample();
        // 8000 seconds are below the three days at which PremiumRewards changes the colour of the
        // countdown, so the example shows the warning.
        popup.seasonEnd = Time.real + 8000;
    }

    /// <summary>In seconds of <see cref="Time.real"/>.</summary>
    public double seasonEnd;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _buyButton.Set(cost);
        _buyButton.Tap = _ => Buy();
        // False when the list of available rewards is null or empty. Later rewards and the
        // countdown have been filled by then; an empty list of later rewards is no error and only
        // hides its row.
        if (!rewards.Show(availableData, potentialData, seasonEnd))
            ReportError("onAvailableDataResolve");
    }

    private void Buy() => ExchangeOrder.Place(
        new BattlepassBuyPremiumOperation(ExchangeOperation.GetTimestamp(), cost), whenDelivered: Finish,
        question: Localization.GetMessageFormat("BattlepassPremiumDiamondsPopup.BuyDiamonds", cost.value));

    private void Finish()
    {
        // In the battle pass popup this is Reload, which fetches the slots' new statuses.
        action?.Invoke();
        Close();
    }
}
