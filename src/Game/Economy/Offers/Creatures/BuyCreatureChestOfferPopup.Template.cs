namespace Hexbanner;

public sealed partial class BuyCreatureChestOfferPopup
{
    [Template("Popups/BuyCreatureChestOfferPopup")]
    private static BuyCreatureChestOfferPopup Template() => Kit.Popup<BuyCreatureChestOfferPopup>((it, at) =>
    {
        const float Stage = 350;
        var window = Kit.Window(at, "", WindowDress.Shop, 900);
        (it.exitButton, it.title) = (window.close, window.title);
        var halves = Kit.Row(window.content, gap: 24);
        var stage = Kit.Cell(halves, Stage, Stage);
        Kit.Stretched(stage, "stage_violet", 0, 0, Stage, Stage);
        it.figure = Kit.Figure(stage, 150, widest: 270).At(-30, 60 - Stage / 2);
        Kit.Picture(stage, "chest_legendary", Stage / 2 - 70, 64 - Stage / 2, 110, "Shop");
        it.descriptionResult = Kit.Text(halves, "", TextLook.Paper, 24, wrapWidth: 420);
        it.goldNode = Kit.Node(Kit.Row(window.actions));
        it.goldBuyButton = Kit.PriceButton(it.goldNode.transform, "BuyCreatureChestOfferPopup.Buy");
        it.diamondBuyButton = Kit.PriceButton(window.actions, "BuyCreatureChestOfferPopup.Buy", ButtonLook.Main);
    });

    [Example("creature-chest")]
    private static void Show() => Show(bought: 1);

    [Example("creature-chest-diamonds")]
    private static void ShowWithoutGold() => Show(bought: 2);

    private static void Show(int bought)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        Spawn(Prototype<BuyCreatureChestOfferPopup>()).offer = new CreatureChestOffer
        {
            creature = CreatureMetadata.Find("DragonRed")!,
            percent = 0.6f,
            attemptsLeadFactor = 0.05f,
            attemptsLeadMax = 0.8f,
            primaryProbability = 0.25f,
            secondaryProbability = 0.5f,
            virtualChance = 0.1f,
            accumulation = 4,
            attempts = 1,
            minAmount = 3,
            maxAmount = 6,
            diamondCostBase = 120,
            diamondCostIncrement = 20,
            diamondCostMinimalLimit = 120,
            goldCostIncrement = 4800,
            goldCostIncrementLevel = 480,
            goldMaxCount = 2,
            amountBuy = bought,
            buyGoldAmount = bought,
        };
    }
}
