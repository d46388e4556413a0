/*
 * Builds the template that QuestionPopup.Create spawns, and an example that opens it. The labels
 * start blank, and callers fill them through the setters after Create.
 */
namespace Hexbanner;

public partial class QuestionPopup
{
    [Template("Popups/QuestionPopup")]
    private static QuestionPopup Template() => Kit.Popup<QuestionPopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 620, 360);
        Kit.Emblem(at, "?", 180, "violet");
        it._titleLabel = Kit.Label(at, "", 0, 88, TextLook.PaperBold, size: 26);
        it._input = Kit.TextField(at, "", 0, 12, 480, 100);
        it._errorLabel = Kit.Label(at, "", 0, -44, TextLook.PaperError, size: 20);
        it._applyButton = Kit.Button(at, " ", 0, -122, 260, 60, ButtonLook.Main);
        it._buttonLabel = it._applyButton.GetComponentInChildren<QvTextMesh>(true)!;
        it._workingImage = Kit.Spinner(at, 0, -120, 40);
        // Matches the initial isWorking of false. Its setter ignores an unchanged value, so it
        // wouldn't hide the spinner at the start.
        it._workingImage.startOpacity = 0;
        it._closeButton = Kit.CloseButton(at, 304, 172);
    });

    [Example("question")]
    private static void Show()
    {
        ExampleGround.Show();
        var popup = Create();
        popup.SetTitleLabel("What shall we call the new dragon?");
        popup.SetButtonLabel("Name it");
        // Returns false for any input, so only the error text changes; the close button has no
        // handler and closes directly.
        popup.applyClicked += asked =>
        {
            asked.SetErrorLabel(asked.inputText == "" ? "It insists on having a name." : "It has sneezed at that one.");
            return false;
        };
    }
}
