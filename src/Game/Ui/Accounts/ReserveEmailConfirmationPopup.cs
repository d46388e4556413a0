/*
 * Shows a fixed message after a reserve address was accepted, with one button to close it.
 * Template creates the title and the two labels empty, and OnConfigure fills them in and wires the
 * button. The popup sends nothing and reports nothing back.
 */
namespace Hexbanner;

/// <summary>Tells that an e-mail with a confirmation link was sent.</summary>
public partial class ReserveEmailConfirmationPopup : Popup
{
    public QvButtonBase _okButton;
    public QvTextMesh _labelTitle;
    public QvTextMesh _label;
    public QvTextMesh _labelExtra;

    protected override void OnConfigure()
    {
        _labelTitle.text = Localization.GetMessage("Common.BackupEmail_4");
        _label.text = Localization.GetMessage("Common.BackupEmail_5");
        _labelExtra.text = Localization.GetMessage("Common.BackupEmail_6");
        _okButton.Tap = CloseHandler;
    }

    [Template("Popups/ReserveEmailConfirmationPopup")]
    private static ReserveEmailConfirmationPopup Template() => Kit.Popup<ReserveEmailConfirmationPopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 620, 370);
        it._labelTitle = Kit.Ribbon(at, "", 0, 185, maxWidth: 360);
        it._label = Kit.Label(at, "", 0, 74, TextLook.Paper, 25, wrapWidth: 520);
        it._labelExtra = Kit.Label(at, "", 0, -18, TextLook.PaperNote, 21, wrapWidth: 520);
        it._okButton = Kit.Button(at, Localization.GetMessage("Common.Ok"), 0, -118, 240, 60, ButtonLook.Main);
        // There is no separate close button, so the OK button also answers the cancel action.
        // Without this, cancelling would not reach any button of the popup.
        it._okButton.TriggerOnCancel = true;
    });

    [Example("reserve-email-sent")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<ReserveEmailConfirmationPopup>());
    }
}
