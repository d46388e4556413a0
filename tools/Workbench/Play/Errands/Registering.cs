namespace Hexbanner.Workbench;

/// <summary>Registers a guest with an e-mail address and a password, and signs in with them.</summary>
internal sealed class Registering : Errand
{
    public const string Name = "Aldwin", Password = "open4Sesame";
    private const string Email = "aldwin@hexbanner.example";

    private bool isBegun, hasForgotten, hasReadRules;

    public override int minLevel => 10;
    public override bool isDue => player.cache.registerType == RegisterProvider.Guest;
    public override bool isAlwaysAsked => true;

    protected override Component FindDoor(CityScreen city)
    {
        isBegun = true;
        return city.topBars.settingsButton;
    }

    /// <summary>The lobby, which a guest sees at every start. The legal texts are opened first.</summary>
    protected override Component? FindWay()
    {
        if (Scenes.current != "lobby" || LobbyScreen.current is not { panel2.opacity: > 0 } lobby)
            return null;
        if (hasReadRules)
            return FirstOpen(lobby.register);
        hasReadRules = true;
        return FirstOpen(lobby.legalButton);
    }

    protected override Component? Choose(Popup popup) => popup switch
    {
        SettingsPopup settings when isDue && isBegun => settings._profileButton,
        SelectRegTypePopup ways => FindEmail(ways),
        RegisterEmailPopup form => Write(form._nameInput, Name) ?? Write(form._emailInput, Email)
            ?? Write(form._passwordInput, Password) ?? Write(form._passwordConfirmationInput, Password) ?? FirstOpen(form._registerButton),
        // Keeps the account after a curious tap on its deletion.
        PromptPopup question when question.message.EndsWith(Localization.GetMessage("CityScreen.Del2"), StringComparison.Ordinal) =>
            question.yesButton,
        AuthenticateEmailPopup form when !hasForgotten => Forget(form),
        AuthenticateEmailPopup form => Write(form._emailInput, Email) ?? Write(form._passwordInput, Password) ?? FirstOpen(form.loginButton),
        _ => null,
    };

    /// <summary>The button for e-mail, which is there besides those of social networks.</summary>
    public static QvButtonBase? FindEmail(SelectRegTypePopup ways) =>
        ways.center.gameObject.GetComponentsInChildren<QvButtonBase>().Find(way => way.Index == RegisterProvider.Email);

    /// <summary>Opens the password recovery once.</summary>
    private Component? Forget(AuthenticateEmailPopup form)
    {
        hasForgotten = true;
        return FirstOpen(form.forgotButton);
    }
}
