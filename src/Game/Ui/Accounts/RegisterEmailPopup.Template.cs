/*
 * Builds the registration form and two examples of it. The template creates the widgets and stores
 * them in the fields that the form's logic wires up later. One example shows a partly filled form,
 * the other adds an error to it.
 */
namespace Hexbanner;

public partial class RegisterEmailPopup
{
    [Template("Popups/RegisterUserProfilePopup")]
    private static RegisterEmailPopup Template() => Kit.Popup<RegisterEmailPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("RegisterEmailPopup.Title"), width: 660, height: 480);
        // The four fields stand 60 apart, at 152, 92, 32 and -28, with the error line following at
        // -88. A further field needs the lower rows and the window height adjusted.
        it._nameInput = Kit.TextField(at, "", 0, 152, width: 540, maxLength: AccountRules.MaxNameLength, Localization.GetMessage("RegisterEmailPopup.Name"));
        it._emailInput = Kit.TextField(at, "", 0, 92, width: 540, maxLength: 100, Localization.GetMessage("RegisterEmailPopup.Email"));
        it._passwordInput = Kit.PasswordField(at, 0, 32, width: 540, Localization.GetMessage("RegisterEmailPopup.Password"));
        it._passwordConfirmationInput =
            Kit.PasswordField(at, 0, -28, width: 540, Localization.GetMessage("RegisterEmailPopup.PasswordAgain"));
        it._errorText = Kit.Label(at, "", 0, -88, TextLook.PaperError, 21);
        it._errorText.startOpacity = 0;
        it._registerButton = Kit.Button(
            at, Localization.GetMessage("RegisterEmailPopup.Register"), 0, -168, 300, 62, ButtonLook.Main);
    });

    [Example("register")]
    private static void Show()
    {
        ExampleGround.Show();
        // The template's path differs from the class name and is spelled out here, so both places
        // have to change together.
        var popup = Spawn(Templates.Load<RegisterEmailPopup>("Popups/RegisterUserProfilePopup")!);
        popup._nameInput.text = "Aldwin the Bold";
        popup._emailInput.text = "aldwin@hexbanner.example";
    }

    [Example("register-error")]
    private static void ShowError()
    {
        Show();
        // Show returns nothing, so the popup it has just spawned is looked up in the scene.
        FindObjectOfType<RegisterEmailPopup>()!.ShowError("invalid_password", null);
    }
}
