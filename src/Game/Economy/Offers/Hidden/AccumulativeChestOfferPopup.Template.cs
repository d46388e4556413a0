/*
 * Builds the layout of the warrior's chest popup and shows it in three example states. Template
 * creates the nodes and stores those that change later in fields of the class, with their texts
 * still empty. The examples share one Show, which feeds a sample reply through
 * AccumulativeChest.Read, just as a real reply is read.
 */
namespace Hexbanner;

public sealed partial class AccumulativeChestOfferPopup
{
    [Template("Popups/AccumulativeChestOfferPopup")]
    private static AccumulativeChestOfferPopup Template() => Kit.Popup<AccumulativeChestOfferPopup>((it, at) =>
    {
        // The picture is a square of side Stage. Card is the width at which the texts wrap, and
        // the progress bar is 60 narrower, so 360.
        const float Stage = 320, Card = 420;
        var window = Kit.Window(at, "AccumulativeChestOfferPopup.Title", WindowStyle.Night, 860);
        it._closeButton = window.close;
        var halves = Kit.Row(window.content, gap: 28);
        var stage = Kit.Cell(halves, Stage, Stage);
        Kit.Stretched(stage, "stage_violet", 0, 0, Stage, Stage);
        Kit.Sprite(stage, "chest_warrior", 0, 0, 240, "Shop");
        var card = Kit.Column(halves, gap: 16);
        var amount = Kit.Row(card, gap: 10);
        Kit.Icon(amount, "diamond", 60);
        it._currentAmount = Kit.Text(amount, "", TextLook.Title, 54);
        it.fullness = Kit.Progress(card, "blue", Card - 60);
        it._commonDescriptionText = Kit.Text(card, "", TextLook.Night, 24, wrapWidth: Card);
        it._maxLimitPurchaseText = Kit.Text(card, "", TextLook.Night, 21, wrapWidth: Card);
        // Keeps the label and the countdown under one node, so that they can be shown or hidden
        // together.
        it.timeRow = Kit.Node(Kit.Row(card, gap: 10));
        Kit.Text(it.timeRow.transform, "AccumulativeChestOfferPopup.CollectThrough", TextLook.NightTitle, 23);
        it._timeText = Kit.Countdown(it.timeRow.transform, TextLook.NightTitle, 23);
        it._buyButton = Kit.Button(window.actions, "BundleOfferPopup.Unavailable", ButtonLook.Main);
    });

    /// <summary>
    /// Not full and with time left: 84 is below 150, so Sample sets openFree and the chest is still
    /// waiting.
    /// </summary>
    [Example("warrior-chest")]
    private static void Show() => Show(diamonds: 84, secondsLeft: 190_000);

    /// <summary>
    /// The time is over, so the chest opens for free although it holds only 84 of 150.
    /// </summary>
    [Example("warrior-chest-ready")]
    private static void ShowReady() => Show(diamonds: 84, secondsLeft: 0);

    /// <summary>
    /// Full with time left: neither condition for openFree in Sample holds, so this is the state in
    /// which the chest is for sale.
    /// </summary>
    [Example("warrior-chest-offer")]
    private static void ShowOffer() => Show(diamonds: 150, secondsLeft: 190_000);

    private static void Show(int diamonds, int secondsLeft)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<AccumulativeChestOfferPopup>());
        SampleProducts.Give(popup);
        // Read adds the seconds to the current time, so the countdown starts from the moment the
        // example opens.
        popup.chest = AccumulativeChest.Read(Sample(diamonds, secondsLeft));
    }

    /// <summary>A reply of the server, for examples.</summary>
    internal static JObject Sample(int diamonds, int secondsLeft) => new()
    {
        ["currentDiamonds"] = diamonds,
        ["maxDiamonds"] = 150,
        ["maxFreeDiamonds"] = 150,
        ["secondsLeft"] = secondsLeft,
        ["openFree"] = diamonds < 150 || secondsLeft == 0,
        ["offerData"] = new JObject { ["id"] = 901, ["type"] = "warriorChest", ["product"] = "warrior_chest" },
        ["timer"] = 1,
    };
}
