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
        it.helpButton = Kit.PictureButton(stage, "button_hint", Width / 2 - 40, Height / 2 - 40, 60);
        it.factionText = Kit.Text(window.content, "", TextLook.PaperBold, 24);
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
