/*
 * Builds the lottery window, whose texts stay empty until Fill and Refresh set them, and a sample
 * that opens it midway through the attempts.
 */
namespace Hexbanner;

public sealed partial class CreatureLotteryPopup
{
    [Template("Popups/CreatureLotteryPopup")]
    private static CreatureLotteryPopup Template() => Kit.Popup<CreatureLotteryPopup>((it, at) =>
    {
        var window = it.AddWindow(at, height: 310);
        it.descripiton = Kit.Text(window.content, "", TextLook.Paper, 23, wrapWidth: 720);
        var halves = Kit.Row(window.content, gap: 40);
        it.attemptsLabel = Kit.Text(halves, "", TextLook.PaperTitle, 27);
        var luck = Kit.Column(halves, gap: 8);
        it.guaranteeBar = Kit.Progress(luck, "gold", 340);
        it.lowerDescription = Kit.Text(luck, "", TextLook.PaperNote, 20, wrapWidth: 440);
        it.buyButton = Kit.PriceButton(window.actions, "CreatureLotteryPopup.Draw", ButtonLook.Main);
    });

    [Example("creature-lottery")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // Fill closes the popup if the tier has no row of at least five numbers. After two
        // attempts this row gives a chance of 15 + 5 × 2 = 25%, a price of 50 + 2 × 10 = 70
        // diamonds and a bar at 2 of 6.
        player.cache.vars.raw = (JObject)JValue.FromJson("""{"specialTiers": [[15, 5, 6, 50, 10]]}""")!;
        player.RefreshSpecialUnits("Unicorn", 2);
        Open(CreatureMetadata.Find("Unicorn")!, 1, () => { });
    }
}
