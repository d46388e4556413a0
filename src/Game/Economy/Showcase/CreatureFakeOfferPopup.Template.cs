/*
 * Builds the popup in code: a paper window that lends the popup its close button and title, and a
 * stage cell with the help button and faction label on top. The preview methods open it for a
 * creature class.
 */
namespace Hexbanner;

public sealed partial class CreatureFakeOfferPopup
{
    [Template("Offers/CreatureFakeOfferPopup")]
    private static CreatureFakeOfferPopup Template() => Kit.Popup<CreatureFakeOfferPopup>((it, at) =>
    {
        const float Width = 760, Height = 330;
        var window = Kit.Window(at, "", WindowDress.Paper, Width + 60);
        (it.closeButton, it.titleText) = (window.close, window.title);
        var stage = Kit.Cell(window.content, Width, Height);
        it.AddStage(stage, Width, Height);
        // Offsets count from the centre of the stage, so the button sits at x 340, y 125.
        it.helpButton = Kit.PictureButton(stage, "button_hint", Width / 2 - 40, Height / 2 - 40, 60);
        it.factionText = Kit.Label(stage, "", 24 - Width / 2, Height / 2 - 34, TextLook.Title, 24, TextAnchor.MiddleLeft);
    });

    [Example("creature-preview")]
    private static void Show() => Show("Demon");

    /// <summary>For the workbench and tests: the showcase of any creature.</summary>
    public static CreatureFakeOfferPopup Show(string className)
    {
        ExampleGround.Show();
        return Open(CreatureMetadata.Find(className)!);
    }
}
