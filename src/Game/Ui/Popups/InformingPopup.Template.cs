/*
 * Lays out the server message: panel, ribbon, icon, text and two buttons. Message, icon and button
 * caption are only placeholders here, which OnConfigure replaces before the window is fitted.
 */
namespace Hexbanner;

public partial class InformingPopup
{
    [Template("Popups/InformingPopup")]
    private static InformingPopup Template() => Kit.Popup<InformingPopup>((it, at) =>
    {
        var back = Kit.Panel(at, 0, 0, 600, 330);
        var ribbon = Kit.Ribbon(at, Localization.GetMessage("InformingPopup.Title"), 0, 165, maxWidth: 380);
        it._sprite = Kit.Sprite(at, "", -192, 18);
        it._label = Kit.Label(at, "", -100, 0, TextLook.Paper, size: 24, TextAnchor.MiddleLeft);
        it._okButton = Kit.Button(at, " ", 0, -104, 260, 60, ButtonLook.Main);
        // Kit.Button returns the button alone, so its label is looked up inside it, for
        // OnConfigure to set the caption.
        it._okButtonLabel = it._okButton.GetComponentInChildren<QvTextMesh>(true)!;
        it._closeButton = Kit.CloseButton(at, 294, 157);
        it.window = new MessageWindow(
            back, it._label, [ribbon.transform.parent!, it._closeButton.transform], [it._okButton.transform]);
    });

    [Example("informing")]
    private static void Show()
    {
        ExampleGround.Show();
        // Has a link, so the main button opens the page instead of closing the popup.
        CommonUI.current.MakeInformingPopup(
            "The harvest fair opens tomorrow. Bring an appetite, and a sword in case the pumpkins are like last year's.",
            "https://example.com/fair", "To the fair", "icon_reminder");
    }
}
