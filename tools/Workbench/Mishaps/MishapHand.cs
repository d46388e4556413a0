/*
 * Acts for the person at a device: given the screen and popup that are open now, the overrides
 * choose which pixel to tap, or null to wait. isThere switches the hand on and off; person and
 * hasAccount decide how it goes through the lobby and what it types into forms. Each message that
 * it meets is noted in read, so that a sequence can be judged by what the player was told.
 */
namespace Hexbanner.Workbench;

/// <summary>Reads every message, and finds the way to the city for the person who wants to play.</summary>
internal sealed class MishapHand : TapPlayer
{
    public const string Password = "open4Sesame";

    /// <summary>
    /// A text found here is noted by its key, so "OlderSave" is noted as "SaveNotice.OlderSave";
    /// other texts are noted as they are.
    /// </summary>
    private static readonly string[] keys =
    [
        .. ((string[])["OlderSave", "NoSave", "OtherDevice", "OlderServerCopy", "NewAccount", "NoAccount"]).Select(key => $"SaveNotice.{key}"),
        .. ((string[])["CantEnterTheGame", "AnotherDeviceEnter", "AccountNotExist", "AccountUpdate", "CantContinueOfflineSession", "CantConnect",
            "ContinueWithAnotherDeviceEnter"]).Select(key => $"LobbyScreen.{key}"),
        "GuestRegisterProvider.UserNotExist", "GuestRegisterProvider.AccountUpdate", "RegisterProvider.CantEnterTheGame", "Screen.TimeLimit",
        "AuthenticateEmailPopup.UserExist", "AuthenticateEmailPopup.WrongPassword", "AuthenticateEmailPopup.UserNotExist",
        "EmailRegisterProvider.RegistrationComplete", "RegisterEmailPopup.RecoverConfirmationCode", "RegisterEmailPopup.NewGame",
    ];

    /// <summary>
    /// The popup of the preceding call, so that a message that stays open for many calls is read
    /// once.
    /// </summary>
    private Popup? last;

    public string person { get; set; } = "";

    /// <summary>Whether he can sign in. If not, he begins a new game.</summary>
    public bool hasAccount { get; set; }

    /// <summary>False while nobody sits at the device.</summary>
    public bool isThere { get; set; } = true;

    public List<string> read { get; } = [];

    public static string AddressOf(string person) => $"{person.ToLowerInvariant()}@hexbanner.example";

    protected override Vector2? FindTarget() => isThere ? base.FindTarget() : null;

    protected override Vector2? FindWayOn()
    {
        // Comes before the lobby, so this button wins even if a lobby is open too.
        if (EngineObject.FindObjectOfType<UpdateGameScreen>() is { } trouble)
            return PixelOf(trouble.button.transform);
        if (LobbyScreen.current is not { } lobby)
            return MetagameScreen.current == null ? base.FindWayOn() : null;
        // The hand waits here, because MishapWorld.Attend begins the new game itself.
        if (lobby.panel1.opacity > 0 && !hasAccount)
            return null;
        // A guest who signs out loses his game.
        var isOther = Player.current.cache.registerType != RegisterProvider.Guest && lobby.nameText.text != person;
        // With both panels hidden, Bert signs out if a registered Anna is shown, but continues if
        // the game is a guest's.
        var button = lobby.panel1.opacity > 0 ? lobby.playAsVK : lobby.panel2.opacity > 0 ? lobby.play
            : isOther ? lobby.contLogout : lobby.continuee;
        return PixelOf(button.transform);
    }

    protected override Vector2? FindPopupButton()
    {
        var popup = FindTopPopup();
        if (popup != last)
            Read(popup);
        last = popup;
        QvButtonBase? button = popup switch
        {
            PromptPopup question when LobbyScreen.current != null => question.yesButton,
            AuthenticateEmailPopup form => Fill(form),
            RegisterEmailPopup form => Fill(form),
            _ => null,
        };
        // While a chosen button doesn't accept input the result is null, not the base's choice, so
        // nothing else is tapped meanwhile.
        return button == null ? base.FindPopupButton() : button.ShouldReceiveInput ? PixelOf(button.transform) : null;
    }

    private void Read(Popup? popup)
    {
        // Popups of other kinds, and null, have no message and add nothing.
        if (((popup as AlertPopup)?.message ?? (popup as PromptPopup)?.message) is { } message)
            read.Add(Array.Find(keys, key => Localization.GetMessage(key) == message) ?? message);
    }

    private QvSpriteButton Fill(AuthenticateEmailPopup form)
    {
        form._emailInput.text = AddressOf(person);
        form._passwordInput.text = Password;
        return form.loginButton;
    }

    private QvSpriteButton Fill(RegisterEmailPopup form)
    {
        form._nameInput.text = person;
        form._emailInput.text = AddressOf(person);
        form._passwordInput.text = form._passwordConfirmationInput.text = Password;
        return form._registerButton;
    }
}
