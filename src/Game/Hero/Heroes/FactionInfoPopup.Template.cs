/*
 * Lays out the faction popup in code: the hero on a stage at the left, four text lines at the
 * right and an OK button below. The template only creates empty labels and stores them in the
 * fields that OnConfigure fills later.
 */
namespace Hexbanner;

public sealed partial class FactionInfoPopup
{
    [Template("Popups/FactionInfoPopup")]
    private static FactionInfoPopup Template() => Kit.Popup<FactionInfoPopup>((it, at) =>
    {
        const float TextWidth = 480;
        var window = Kit.Window(at, "", WindowStyle.Paper, 820, hasClose: false);
        it._title = window.title;
        var halves = Kit.Row(window.content, gap: 26);
        var stage = Kit.Cell(halves, 240, 330);
        Kit.Stretched(stage, "stage_violet", 0, 0, 240, 330);
        it.hero = Kit.Figure(stage, 230, widest: 220).At(0, -130);
        var texts = Kit.Column(halves, gap: 16, TextAlignment.Left);
        // The labels start out empty, so this flat cell gives the column its full width from the
        // beginning.
        Kit.Cell(texts, TextWidth, 1);
        it._textEffect = Line(TextLook.PaperBold);
        it._textPositive = Line(TextLook.Paper);
        it._textNegative = Line(TextLook.Paper);
        it._textSchool = Line(TextLook.PaperNote);
        it._okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        // The window has no close button, so OK answers the cancel action too.
        it._okButton.TriggerOnCancel = true;

        // Adds a label to the column, so the order of the calls above is the order of the lines on
        // screen.
        QvTextMesh Line(TextLook look) => Kit.Label(texts, "", 0, 0, look, 24, TextAnchor.MiddleLeft, TextWidth);
    });

    /// <summary>
    /// OnConfigure composes these keys at run time, such as "Tables.NorthernEffect", so they appear
    /// nowhere as whole literals.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        CreatureMetadata.AvailableFactions.Select(faction => $"Tables.{faction}Effect");

    [Example("faction-info")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<FactionInfoPopup>()).faction = CreatureFaction.Northern;
    }
}
