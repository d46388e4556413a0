namespace Hexbanner;

/// <summary>Sells the premium pass for diamonds, and shows what it gives.</summary>
public sealed class BattlepassPremiumDiamondsPopup : Popup
{
    public QvButtonBase closeButton;
    public PriceButton buyButton;
    public QvOpacityController availableNode;
    public QvOpacityController potentialNode;
    public Transform availableSlots;
    public Transform potentialSlots;

    public GameCost cost;

    /// <summary>Rewards [kind, amount] that wait already, and those that can still be reached.</summary>
    public JArray? availableData;
    public JArray? potentialData;

    /// <summary>Called when the pass is bought.</summary>
    public Action? action;

    [Template("Popups/BattlepassPremiumDiamondsPopup")]
    private static BattlepassPremiumDiamondsPopup Template() => Kit.Popup<BattlepassPremiumDiamondsPopup>((it, at) =>
    {
        var window = Kit.Window(at, "BattlepassSlot.PremiumAccess", WindowDress.Night, width: 900);
        it.closeButton = window.close;
        (it.availableNode, it.availableSlots) = Section(window.content, "Battlepass.Available");
        (it.potentialNode, it.potentialSlots) = Section(window.content, "Battlepass.Potential");
        it.buyButton = Kit.PriceButton(window.actions, "Battlepass.Buy", ButtonLook.Main);
    });

    private static (QvOpacityController, Transform) Section(Transform parent, string titleKey)
    {
        var node = Kit.Node(Kit.Column(parent));
        Kit.Text(node.transform, titleKey, TextLook.NightTitle, 26);
        return (node, Kit.Row(node.transform, gap: 14));
    }

    [Example("battle-pass-buy")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<BattlepassPremiumDiamondsPopup>());
        popup.cost = new GameCost(GameCurrency.Diamonds, 400);
        popup.availableData = (JArray)JValue.FromJson("[[1, 4500], [4, 3]]")!;
        popup.potentialData = (JArray)JValue.FromJson("[[1, 62000], [2, 330], [3, 17], [4, 18], [5, 3], [6, 2], [9, 14]]")!;
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        buyButton.Set(cost);
        buyButton.Tap = _ => Buy();
        potentialNode.opacity = Fill(potentialSlots, potentialData) ? 1 : 0;
        if (!Fill(availableSlots, availableData))
            CloseWithError("onAvailableDataResolve");
    }

    private static bool Fill(Transform row, JArray? rewards)
    {
        foreach (var value in rewards ?? [])
            if (PassReward.Read(value, 2) is { isKnown: true } reward)
                reward.ShowOn(Kit.Tile(row));
        return rewards is { Count: > 0 };
    }

    private void Buy() => PromptPopup.Ask(Localization.GetMessageFormat("BattlepassPremiumDiamondsPopup.BuyDiamonds", cost.value), () =>
    {
        if (!Player.current.Check(cost))
            DiamondShopPopup.ShowNotEnough();
        else
            this.StartRequest(ConfirmedOrder.Send(
                new BattlepassBuyPremiumOperation(ExchangeOperation.GetTimestamp(), cost), Finish));
    });

    private void Finish()
    {
        action?.Invoke();
        Close();
    }
}
