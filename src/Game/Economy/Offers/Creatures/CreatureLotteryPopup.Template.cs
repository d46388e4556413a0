namespace Hexbanner;

public sealed partial class CreatureLotteryPopup
{
    [Template("Popups/CreatureLotteryPopup")]
    private static CreatureLotteryPopup Template() => Kit.Popup<CreatureLotteryPopup>((it, at) =>
    {
        const float Stage = 380;
        var window = Kit.Window(at, "", WindowDress.Night, 900);
        (it.closeButton, it.title) = (window.close, window.title);
        var halves = Kit.Row(window.content, gap: 24);
        var stage = Kit.Cell(halves, Stage, Stage);
        Kit.Stretched(stage, "stage_violet", 0, 0, Stage, Stage);
        it.figure = Kit.Figure(stage, 190, widest: Stage - 30).At(0, 60 - Stage / 2);
        it.helpButton = Kit.PictureButton(stage, "button_hint", Stage / 2 - 34, Stage / 2 - 34, 60);
        var card = Kit.Column(halves, gap: 18);
        it.descripiton = Kit.Text(card, "", TextLook.Night, 23, wrapWidth: 400);
        it.attemptsLabel = Kit.Text(card, "", TextLook.NightTitle, 28, wrapWidth: 400);
        it.guaranteeBar = Kit.Progress(card, "gold", 340);
        it.lowerDescription = Kit.Text(card, "", TextLook.Night, 21, wrapWidth: 400);
        it.buyButton = Kit.PriceButton(window.actions, "CreatureLotteryPopup.Draw", ButtonLook.Main);
    });

    [Example("creature-lottery")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        player.cache.vars.raw = (JObject)JValue.FromJson("""{"specialTiers": [[15, 5, 6, 50, 10]]}""")!;
        player.RefreshSpecialUnits("Unicorn", 2);
        Open(CreatureMetadata.Find("Unicorn")!, 1, () => { });
    }
}
