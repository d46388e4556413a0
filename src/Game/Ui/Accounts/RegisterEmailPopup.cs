/*
 * Collects a name, an e-mail address and a password, and either registers the account or, in
 * checkMode, only has the server check the input. Register runs the local checks of FindError,
 * blocks the form with SetWaiting and starts one of the two requests. OnRegistered and Check
 * handle the replies and report to the opener through onRegister and onCancel. Local and server
 * failures are both error codes: ShowError turns a code into a message and puts the cursor into
 * the field to correct.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The form for registering the account with an e-mail address and a password.</summary>
public partial class RegisterEmailPopup : Popup
{
    private const int ErrorWrap = 48;

    public QvButtonBase _closeButton;
    public QvSpriteButton _registerButton;
    public InputField _nameInput;
    public InputField _emailInput;
    public InputField _passwordInput;
    public InputField _passwordConfirmationInput;
    public QvTextMesh _errorText;

    /// <summary>Only validate the input: the opener registers the account itself.</summary>
    public bool checkMode;

    /// <summary>
    /// After a registration this is called once the player has closed the success message; in
    /// checkMode it is called right after the reply. In checkMode the request is disposed when the
    /// handler returns, so its result has to be read during the call.
    /// </summary>
    public Action<RegisterEmailPopup, RemoteRequest>? onRegister;
    /// <summary>
    /// Called when the player closes the form, and also after the message that follows the code
    /// "not_authenticated".
    /// </summary>
    public Action<RegisterEmailPopup>? onCancel;

    /// <summary>
    /// The opener reads the input through these properties, which give null instead of an empty
    /// text. Spaces are kept as typed.
    /// </summary>
    public string? nameInput => Entered(_nameInput);
    public string? emailInput => Entered(_emailInput);
    public string? passwordInput => Entered(_passwordInput);

    public void OnTextChanged(string text) => _errorText.opacity = 0;

    protected override void OnConfigure()
    {
        _closeButton.Tap = _ =>
        {
            // Told before closing, while the handler can still read the fields.
            onCancel?.Invoke(this);
            Close();
        };
        _registerButton.Tap = _ => Register();
        foreach (var field in (InputField[])[_nameInput, _emailInput, _passwordInput, _passwordConfirmationInput])
        {
            field.onValueChanged = OnTextChanged;
            field.onSubmit = OnEnter;
        }
    }

    private void OnEnter()
    {
        // Enter skips the button, so this check keeps it from sending again while a request is
        // running.
        if (_registerButton.ShouldReceiveInput)
            Register();
    }

    protected override void OnAppear() => _nameInput.ActivateInputField();

    private static string? Entered(InputField field) => field == null || field.text == "" ? null : field.text;

    private void Register()
    {
        if (FindError() is { } errorCode)
        {
            ShowError(errorCode, null);
            return;
        }
        _errorText.opacity = 0;
        // Set before the request starts, because the handling of the reply lifts it again.
        SetWaiting(true);
        if (checkMode)
            StartCoroutine(Check());
        else
            Remote.RegisterEmail(nameInput, _emailInput.text, _passwordInput.text).OnCompleted(OnRegistered);
    }

    /// <summary>Blocks closing the form while the server processes it, so that an accepted registration isn't lost.</summary>
    private void SetWaiting(bool isWaiting)
    {
        _registerButton.SetHeld(isWaiting);
        _closeButton.IsEnabled = !isWaiting;
    }

    /// <summary>
    /// Returns the code of the first problem, or null if the input is fine. The checks follow the
    /// fields from top to bottom, so with an empty name and a wrong address the player is told
    /// "name_required" first. The repeated password is compared last, once the password itself is
    /// valid.
    /// </summary>
    private string? FindError()
    {
        if (string.IsNullOrWhiteSpace(_nameInput.text))
            return "name_required";
        if (!AccountRules.IsName(_nameInput.text))
            return "invalid_name";
        if (AccountRules.FindEmailError(_emailInput.text) is { } errorCode)
            return errorCode;
        if (_passwordInput.text == "")
            return "password_required";
        if (!AccountRules.IsPassword(_passwordInput.text))
            return "invalid_password";
        return _passwordInput.text == _passwordConfirmationInput.text ? null : "password_mismatch";
    }

    /// <summary>Does nothing if the player has closed the form before the reply.</summary>
    private void OnRegistered(RemoteRequest request)
    {
        if (this == null)
            return;
        // Released before the outcome is looked at, so that the form is usable again after an
        // error.
        SetWaiting(false);
        // An OK status isn't enough: the result must also say "success". A reply without it and
        // without an error ends as "unknown" below.
        if (request.status == RemoteRequestStatus.OK && request.result.Bool("success"))
        {
            // At once, because the game may be killed while the message is shown.
            EmailRegisterProvider.Save(_passwordInput.text);
            // The opener hears of the success only after the message is closed, and the form
            // closes after that.
            TellThen("RegisterEmailPopup.RecoverConfirmationCode", () => onRegister?.Invoke(this, request));
        }
        else if (request.error is { code: "not_authenticated" })
            TellThen("RegisterEmailPopup.NewGame", () => onCancel?.Invoke(this));
        else
        {
            if (request.error is { code: "email_in_use" } && LobbyScreen.current != null)
                LobbyScreen.current.EndVisit();
            ShowError(request.error?.code ?? "unknown", request.error?.extra);
        }
    }

    /// <summary>
    /// Shows a message and runs the next step when it is closed. That step may destroy the form, so
    /// the form is closed only if it still exists.
    /// </summary>
    private void TellThen(string key, Action next) =>
        AlertPopup.Create(Localization.GetMessage(key)).onClose = _ =>
        {
            next();
            if (this != null)
                Close();
        };

    private IEnumerator Check()
    {
        using var request = Remote.CheckEmail(_emailInput.text, nameInput, _passwordInput.text);
        yield return request;
        if (request.status == RemoteRequestStatus.OK)
        {
            // The form stays open and blocked here. The opener has to close it or go on from its
            // handler.
            onRegister?.Invoke(this, request);
            yield break;
        }
        ShowError(request.error?.code ?? "unknown", request.error?.extra);
        SetWaiting(false);
    }

    private void ShowError(string code, JObject? extra)
    {
        // Wrapped here because the template gives this label no wrap width.
        _errorText.text = QvText.WrapEvenly(MessageOf(code, extra), ErrorWrap);
        _errorText.opacity = 1;
        // Errors that no single field causes, such as "too_often", leave the cursor where it is.
        FindField(code)?.ActivateInputField();
    }

    /// <summary>The field that the player has to correct; null after other errors.</summary>
    private InputField? FindField(string code) => code switch
    {
        "name_required" or "invalid_name" or "name_occupied" or "name_already_set" => _nameInput,
        "email_required" or "invalid_email" or "email_in_use" => _emailInput,
        "password_required" or "invalid_password" => _passwordInput,
        "password_mismatch" => _passwordConfirmationInput,
        _ => null,
    };

    /// <summary>
    /// The minimum password length comes from the server's reply if it has one, otherwise from
    /// GameConfig: a reply with 8 shows 8, whatever the local setting is. checkMode changes the
    /// wording for a known address and for a missing connection. The offline check stands after the
    /// named codes, so those keep their own messages.
    /// </summary>
    private string MessageOf(string code, JObject? extra) => code switch
    {
        "invalid_input" => Localization.GetMessage("AuthenticateEmailPopup.WrongData"),
        "invalid_password" => Localization.GetMessageFormat(
            "RegisterEmailPopup.PasswordValidation", extra.Int("minPasswordLength", GameConfig.minPasswordLength)),
        "already_registered" => Localization.GetMessage("RegisterEmailPopup.UserAlreadyReg"),
        // Probably his own account: who has begun a game here meanwhile has to leave it first.
        "email_in_use" => Localization.GetMessage(checkMode ? "RegisterEmailPopup.EmailKnown" : "RegisterEmailPopup.EmailHasGame"),
        "name_already_set" => Localization.GetMessage("RegisterEmailPopup.NotChangeName"),
        "name_required" => Localization.GetMessage("RegisterEmailPopup.EnterName"),
        "invalid_name" => AccountRules.ExplainName(extra),
        "name_occupied" => Localization.GetMessage("RegisterEmailPopup.NameNotAvailable"),
        "email_required" => Localization.GetMessage("RegisterEmailPopup.EnterEmail"),
        "invalid_email" => Localization.GetMessage("RegisterEmailPopup.EnterCorrectEmail"),
        "password_required" => Localization.GetMessage("RegisterEmailPopup.EnterPassword"),
        "password_mismatch" => Localization.GetMessage("RegisterEmailPopup.PasswordsNotMatch"),
        "too_often" => AccountRules.ExplainWait(extra),
        // Before the first game there is nothing to save yet.
        _ when RemoteError.CheckOffline(code) =>
            Localization.GetMessage(checkMode ? "AuthenticateEmailPopup.CantConnectServer" : "RegisterEmailPopup.NoServer"),
        _ => Localization.GetMessage("RegisterEmailPopup.UnknownError"),
    };
}
