/*
 * Sends a request for a new password to the address that the player enters. Recover checks the
 * address locally, holds the button and starts the request; OnCompleted releases the button and
 * either closes the form with a message or explains the failure. Local and server error codes
 * share ShowError, which turns them into the red line under the field. If the game's own server
 * writes its mail to a folder, the success message names the newest letter to this address.
 */
namespace Hexbanner;

/// <summary>The form for requesting a new password by e-mail.</summary>
public partial class RecoverEmailPasswordPopup : Popup
{
    public QvButtonBase _closeButton;
    public QvSpriteButton _recoverButton;
    public InputField _emailInput;
    public QvTextMesh _errorText;

    /// <summary>
    /// The opener calls this after spawning the form, to carry over an address that was already
    /// typed; null leaves the field empty.
    /// </summary>
    public void Configure(string? email) => _emailInput.text = email ?? "";

    /// <summary>
    /// Hides the error as soon as the player edits the address. The text stays in the label until
    /// ShowError replaces it.
    /// </summary>
    public void OnTextChanged(string text) => _errorText.opacity = 0;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _recoverButton.Tap = _ => Recover();
        _emailInput.onSubmit = () =>
        {
            // Enter doesn't pass through the button, so its state is asked here; otherwise Enter
            // could send a second request while the first is running.
            if (_recoverButton.ShouldReceiveInput)
                Recover();
        };
        _emailInput.onValueChanged = OnTextChanged;
    }

    protected override void OnAppear() => _emailInput.ActivateInputField();

    private void Recover()
    {
        if (AccountRules.FindEmailError(_emailInput.text) is { } errorCode)
        {
            ShowError(errorCode);
            return;
        }
        _errorText.opacity = 0;
        // Held until OnCompleted, which releases it after success and failure alike.
        _recoverButton.SetHeld(true);
        Remote.ResetEmailPassword(_emailInput.text).OnCompleted(OnCompleted);
    }

    /// <summary>Does nothing if the player has closed the form before the reply.</summary>
    private void OnCompleted(RemoteRequest request)
    {
        // The reply can arrive after the form was destroyed, and a destroyed object compares equal
        // to null.
        if (this == null)
            return;
        _recoverButton.SetHeld(false);
        if (request.status == RemoteRequestStatus.OK)
            Close(FindLetter(_emailInput.text) is { } letter
                ? Localization.GetMessageFormat("RecoverEmailPasswordPopup.OwnServer", letter)
                : Localization.GetMessage("RecoverEmailPasswordPopup.PasswordRecoverEmail"));
        else if (request.error is { code: "invalid_credentials" })
            AlertPopup.Create(Localization.GetMessage("RecoverEmailPasswordPopup.UserNotExist"));
        else if (request.error is { code: "too_often" })
            AlertPopup.Create(AccountRules.ExplainWait(request.error.extra));
        else
            ShowError(request.error?.code ?? "unknown");
    }

    /// <summary>The file with the new password for this address, if the game's own server has written it on this computer.</summary>
    private static string? FindLetter(string email) => GameServerConfig.letterFolder is { } folder && Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*.txt").Where(letter => IsTo(letter, email)).MaxBy(File.GetLastWriteTimeUtc)
        : null;

    private static bool IsTo(string letter, string email)
    {
        const string receiver = "To: ";
        try
        {
            return File.ReadLines(letter).FirstOrDefault() is { } line && line.StartsWith(receiver, StringComparison.Ordinal)
                && AccountRules.IsSameEmail(line[receiver.Length..], email);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A letter that can't be read, for instance because it is locked, is passed over
            // instead of ending the search.
            return false;
        }
    }

    private void ShowError(string code)
    {
        // The offline check stands first and so takes precedence over the named codes. A code
        // without an entry of its own gets the general message.
        _errorText.text = Localization.GetMessage(code switch
        {
            _ when RemoteError.CheckOffline(code) => "RecoverEmailPasswordPopup.NetworkNotReachable",
            "invalid_input" => "AuthenticateEmailPopup.WrongData",
            "email_required" => "RecoverEmailPasswordPopup.EnterEmail",
            "invalid_email" => "RecoverEmailPasswordPopup.EnterCorrectEmail",
            _ => "RecoverEmailPasswordPopup.UnknownError",
        });
        _errorText.opacity = 1;
    }

    [Template("Popups/RecoverEmailPasswordPopup")]
    private static RecoverEmailPasswordPopup Template() => Kit.Popup<RecoverEmailPasswordPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("RecoverEmailPasswordPopup.Title"), width: 660, height: 370);
        Kit.Localized(at, "RecoverEmailPasswordPopup.Question", 0, 100, TextLook.Paper, 24, wrapWidth: 560);
        it._emailInput = Kit.TextField(at, "", 0, 32, width: 540, maxLength: 100, Localization.GetMessage("RegisterEmailPopup.Email"));
        it._errorText = Kit.Label(at, "", 0, -22, TextLook.PaperError, 21, wrapWidth: 580);
        // The label starts out invisible and keeps its place in the layout; ShowError and
        // OnTextChanged switch its opacity.
        it._errorText.startOpacity = 0;
        it._recoverButton = Kit.Button(
            at, Localization.GetMessage("RecoverEmailPasswordPopup.Recover"), 0, -104, 300, 62, ButtonLook.Main);
    });

    [Example("recover-password")]
    private static void Show()
    {
        ExampleGround.Show();
        var popup = Spawn(Prototype<RecoverEmailPasswordPopup>());
        popup.Configure("aldwin@hexbanner.example");
        popup.ShowError("no_host");
    }
}
