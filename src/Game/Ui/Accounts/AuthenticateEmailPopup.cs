/*
 * Builds and runs the sign-in form, from which the player can also reach registration and password
 * recovery. OnConfigure connects the buttons and fields; a tap or the enter key leads to LoginTap,
 * which checks the input locally before it sends a request. OnIdentifyEmailCompleted handles the
 * reply: it calls onLogin, restarts for a lost account of this device, or reports an error code.
 * Errors appear in an alert or, through ShowError, in the line below the fields, and Correct then
 * moves the focus.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The form for signing in with an e-mail address and a password.</summary>
public sealed class AuthenticateEmailPopup : Popup
{
    public QvButtonBase closeButton;
    public QvSpriteButton loginButton;
    public QvSpriteButton forgotButton;
    public QvSpriteButton registerButton;
    public InputField _emailInput;
    public InputField _passwordInput;
    public QvTextMesh errorText;

    /// <summary>Passed on to the registration form.</summary>
    public bool checkMode;

    /// <summary>
    /// Gets the form and the successful request. The form doesn't close itself after a sign-in, so
    /// closing it is up to the handler.
    /// </summary>
    public Action<AuthenticateEmailPopup, RemoteRequest>? onLogin;
    /// <summary>
    /// Handed on to the registration form. If it is set, the registration button is available even
    /// while the player is offline.
    /// </summary>
    public Action<RegisterEmailPopup, RemoteRequest>? onRegister;

    /// <summary>Called when the player closes this form, or the registration form that it led to.</summary>
    public Action<AuthenticateEmailPopup>? onCancel;

    public string passwordInput => _passwordInput.text;

    public void Configure(string? email) => _emailInput.text = email ?? "";

    /// <summary>
    /// Both fields call this on a change, so an old error disappears as soon as the player edits
    /// either of them.
    /// </summary>
    public void OnTextChanged(string text) => errorText.opacity = 0;

    [Template("Popups/ChangeUserProfilePopup")]
    private static AuthenticateEmailPopup Template() => Build();

    /// <summary>Registers the same template under the name of this class as well.</summary>
    [Template("Popups/AuthenticateEmailPopup")]
    private static AuthenticateEmailPopup Build() => Kit.Popup<AuthenticateEmailPopup>((it, at) =>
    {
        var window = Kit.Window(at, "AuthenticateEmailPopup.Title", WindowStyle.Paper, width: 660);
        it.closeButton = window.close;
        var fields = Kit.Cell(window.content, 560, 130);
        it._emailInput = Kit.TextField(fields, "", 0, 34, width: 540, maxLength: 100, Localization.GetMessage("RegisterEmailPopup.Email"));
        it._passwordInput = Kit.PasswordField(fields, 0, -32, width: 540, Localization.GetMessage("RegisterEmailPopup.Password"));
        it.errorText = Kit.Label(Kit.Cell(window.content, 560, 30), "", 0, 0, TextLook.PaperError, 21);
        // The label keeps its place in the layout while invisible; ShowError fades nothing in but
        // sets the opacity to 1.
        it.errorText.startOpacity = 0;
        it.forgotButton = Kit.Button(window.actions, "AuthenticateEmailPopup.Forgot", ButtonLook.Plain);
        it.registerButton = Kit.Button(window.actions, "RegisterEmailPopup.Register", ButtonLook.Info);
        it.loginButton = Kit.Button(window.actions, "AuthenticateEmailPopup.SignIn", ButtonLook.Main);
    });

    [Example("sign-in")]
    private static void Show()
    {
        ExampleGround.Show();
        var popup = Spawn(Prototype<AuthenticateEmailPopup>());
        popup.Configure("aldwin@hexbanner.example");
        popup.ShowError("password_required");
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = _ =>
        {
            // The handler runs before Close, so it still gets an open form.
            onCancel?.Invoke(this);
            Close();
        };
        loginButton.Tap = _ => LoginTap();
        forgotButton.Tap = _ => OpenRecovery();
        registerButton.IsEnabled = onRegister is not null || Player.current.isOnline;
        // Without a way to register, the button is hidden and not merely disabled.
        registerButton.gameObject.SetActive(registerButton.IsEnabled);
        registerButton.Tap = _ => OpenRegistration();
        foreach (var field in (InputField[])[_emailInput, _passwordInput])
        {
            field.onValueChanged = OnTextChanged;
            field.onSubmit = OnEnter;
        }
    }

    /// <summary>
    /// With an address already filled in, the player can go straight on to the password.
    /// </summary>
    protected override void OnAppear() => (_emailInput.text == "" ? _emailInput : _passwordInput).ActivateInputField();

    private void OnEnter()
    {
        // The enter key bypasses the button, so its held state is checked here; otherwise a second
        // request could be sent while the first is pending.
        if (loginButton.ShouldReceiveInput)
            LoginTap();
    }

    private void OpenRecovery() => Spawn(Prototype<RecoverEmailPasswordPopup>()).Configure(_emailInput.text);

    private void OpenRegistration()
    {
        var form = Spawn(Templates.Load<RegisterEmailPopup>("Popups/RegisterUserProfilePopup")!);
        form._emailInput.text = _emailInput.text;
        form.checkMode = checkMode;
        form.onRegister = onRegister;
        // Read before this form closes. Cancelling the registration then reaches the same handler,
        // with this form as the argument.
        var cancel = onCancel;
        form.onCancel = _ => cancel?.Invoke(this);
        Close();
    }

    private void LoginTap()
    {
        // The address is checked first, and the password only if the address is valid: two empty
        // fields give "email_required", a valid address with an empty password gives
        // "password_required".
        var errorCode = AccountRules.FindEmailError(_emailInput.text) ?? (_passwordInput.text == "" ? "password_required" : null);
        if (errorCode is not null)
        {
            ShowError(errorCode);
            return;
        }
        errorText.opacity = 0;
        loginButton.SetHeld(true);
        // The address was validated without surrounding white space, so it is sent without it.
        Remote.AuthenticateEmail(_emailInput.text.Trim(), _passwordInput.text, null).OnCompleted(OnIdentifyEmailCompleted);
    }

    /// <summary>Does nothing if the player has closed the form before the reply.</summary>
    private void OnIdentifyEmailCompleted(RemoteRequest request)
    {
        if (this == null)
            return;
        // Released for every reply that finds the form open, before the cases below, so that the
        // player can try again after an error.
        loginButton.SetHeld(false);
        if (request.status == RemoteRequestStatus.OK)
        {
            onLogin?.Invoke(this, request);
            return;
        }
        // Must come before the alerts, since a lost account that belongs to this device leads to a
        // restart instead of a message. IsOfThisDevice compares the cached address first and calls
        // RestoreAccount only if that differs.
        if (request.error is { isAccountLost: true } && IsOfThisDevice(_emailInput.text.Trim()))
        {
            // The start creates the account again.
            EmailRegisterProvider.SaveIfMissing(_passwordInput.text);
            LoaderScreen.Restart();
            return;
        }
        // A failed request without error details counts as "unknown". That code has no alert here,
        // so it goes to ShowError, as do all codes that yield null.
        var code = request.error?.code ?? "unknown";
        var alert = code switch
        {
            "not_found" or "deleted" => Localization.GetMessage("AuthenticateEmailPopup.UserExist"),
            "invalid_password" => Localization.GetMessage("AuthenticateEmailPopup.WrongPassword"),
            "invalid_credentials" => Localization.GetMessage("AuthenticateEmailPopup.UserNotExist"),
            "too_often" => AccountRules.ExplainWait(request.error?.extra),
            _ => null,
        };
        if (alert is null)
            ShowError(code);
        else
            AlertPopup.Create(alert).onClose = _ => Correct(code);
    }

    /// <summary>Whether the game is here, of the player who was here last or of one who has signed out.</summary>
    private bool IsOfThisDevice(string email) =>
        AccountRules.IsSameEmail(email, Player.current.cache.remoteEmail) || SaveManager.RestoreAccount(Player.current, email, passwordInput);

    /// <summary>Selects the field that the player has to correct.</summary>
    private void Correct(string code)
    {
        // An alert can outlive the form, hence the check. Codes about the address or the account
        // select the address field; others, such as "invalid_password" or "too_often", select the
        // password.
        if (this != null)
            (code is "email_required" or "invalid_email" or "not_found" or "deleted" or "invalid_credentials" ? _emailInput : _passwordInput)
                .ActivateInputField();
    }

    public void ShowError(string code)
    {
        // This code shows no error line: the player reads an alert and is then led to the recovery
        // form.
        if (code == "empty_reserve_password")
        {
            StartCoroutine(LeadToRecovery());
            return;
        }
        // The guarded case stands first, so a code that CheckOffline accepts gets the connection
        // message before any code is compared by name.
        errorText.text = Localization.GetMessage(code switch
        {
            _ when RemoteError.CheckOffline(code) => "AuthenticateEmailPopup.CantConnectServer",
            "invalid_input" => "AuthenticateEmailPopup.WrongData",
            "email_required" => "AuthenticateEmailPopup.EnterEmail",
            "invalid_email" => "AuthenticateEmailPopup.EnterCorrectEmail",
            "password_required" => "AuthenticateEmailPopup.EnterPassword",
            _ => "AuthenticateEmailPopup.UnknownError",
        });
        errorText.opacity = 1;
        Correct(code);
    }

    private IEnumerator LeadToRecovery()
    {
        // Waits for the alert, so that the recovery form doesn't open on top of it; OpenRecovery
        // then takes over the typed address.
        yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage("AuthenticateEmailPopup.AuthViaReserve")));
        OpenRecovery();
    }
}
