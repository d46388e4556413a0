/*
 * Asks for a reserve e-mail address and sends it to the server. Opening the form already updates
 * the player's reminder data, whether or not an address is entered. Register checks the address
 * locally and starts the coroutine Reserve, which waits for the reply. Success replaces the form
 * with the confirmation popup; a failure shows an alert and makes sure that the close button is
 * visible. MessageOf serves both the local and the server error codes.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The form for adding a reserve e-mail address, a second login for accounts of social networks.</summary>
public partial class ReserveEmailPopup : Popup
{
    public QvSpriteButton _registerButton;
    public QvButtonBase _closeButton;
    public InputField _emailInput;
    public QvTextMesh _labelTitle;
    public QvTextMesh _label;
    public QvTextMesh _labelRegister;

    private static ReserveEmailConfirmationPopup _confirmationPopupPrototype => Prototype<ReserveEmailConfirmationPopup>();

    /// <summary>
    /// Reserve calls this after a failure, so that a player whose address isn't accepted can leave
    /// the form.
    /// </summary>
    public void ShowCloseButton() => _closeButton.gameObject.SetActive(true);

    protected override void OnConfigure()
    {
        _labelTitle.text = Localization.GetMessage("Common.BackupEmail_1");
        _label.text = Localization.GetMessage("Common.BackupEmail_2");
        _labelRegister.text = Localization.GetMessage("Common.BackupEmail_3");
        _closeButton.Tap = CloseHandler;
        _registerButton.Tap = _ => Register();
        _emailInput.onSubmit = () =>
        {
            // Keeps Enter from starting a request at a time when the button would not take a tap.
            if (_registerButton.ShouldReceiveInput)
                Register();
        };
        var player = Player.current;
        // The cooldown starts and the counter rises when the form is shown, not when an address is
        // sent. A player who closes it at once has therefore used up this showing too.
        player.reserveEmailTimer = GameConfig.reserveEmailNewRequestCooldown;
        player.totalReserveShow++;
        player.Save(false);
    }

    protected override void OnAppear()
    {
        // Text put into the field before the form appears is lost here.
        _emailInput.text = "";
        _emailInput.ActivateInputField();
    }

    private void Register()
    {
        if (AccountRules.FindEmailError(_emailInput.text) is { } errorCode)
        {
            AlertPopup.Create(MessageOf(errorCode));
            return;
        }
        // Blocks a second request until Reserve releases the button at its end.
        _registerButton.SetHeld(true);
        StartCoroutine(Reserve());
    }

    private IEnumerator Reserve()
    {
        using var request = Remote.ReserveEmail(_emailInput.text);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), waitTime: 0.5f);
        if (request.status == RemoteRequestStatus.OK)
        {
            Spawn(_confirmationPopupPrototype);
            Close();
        }
        else
        {
            ShowCloseButton();
            // "too_often" is handled apart, because its message needs the waiting time from the
            // extra data, and MessageOf gets only the code. A failure without an error object is
            // treated as "unknown".
            AlertPopup.Create(request.error is { code: "too_often" }
                ? AccountRules.ExplainWait(request.error.extra)
                : MessageOf(request.error?.code ?? "unknown"));
        }
        _registerButton.SetHeld(false);
    }

    /// <summary>
    /// Several codes reuse texts of the login and registration forms, so changing one of those
    /// texts changes this form too. Codes that aren't listed get the general message.
    /// </summary>
    private static string MessageOf(string code) => Localization.GetMessage(code switch
    {
        "invalid_credentials" => "AuthenticateEmailPopup.UserNotExist",
        "http_error" => "AuthenticateEmailPopup.CantConnectServer",
        "invalid_input" => "AuthenticateEmailPopup.WrongData",
        "already_registered" => "RegisterEmailPopup.UserAlreadyReg",
        "email_in_use" => "RegisterEmailPopup.EmailOccupied",
        "email_required" => "RegisterEmailPopup.EnterEmail",
        "invalid_email" => "RegisterEmailPopup.EnterCorrectEmail",
        _ => "AuthenticateEmailPopup.UnknownError",
    });

    [Template("Popups/ReserveEmailPopup")]
    private static ReserveEmailPopup Template() => Kit.Popup<ReserveEmailPopup>((it, at) =>
    {
        Kit.Panel(at, 0, 0, 660, 380);
        it._labelTitle = Kit.Ribbon(at, "", 0, 190, maxWidth: 360);
        it._closeButton = Kit.CloseButton(at, 324, 182);
        it._label = Kit.Label(at, "", 0, 82, TextLook.Paper, 24, wrapWidth: 560);
        it._emailInput = Kit.TextField(at, "", 0, -8, width: 540, maxLength: 100, Localization.GetMessage("RegisterEmailPopup.Email"));
        it._registerButton = Kit.Button(at, " ", 0, -110, 300, 62, ButtonLook.Main);
        // The button creates its own label; it is kept here so that OnConfigure can set the text.
        it._labelRegister = it._registerButton.GetComponentInChildren<QvTextMesh>(true)!;
    });

    [Example("reserve-email")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<ReserveEmailPopup>());
    }
}
