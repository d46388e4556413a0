namespace Hexbanner;

/// <summary>The main settings window, with links to all others and the button to quit.</summary>
public partial class SettingsPopup : Popup
{
    public QvButtonBase _closeButton;
    public QvButtonBase _exitButton;
    public QvButtonBase _creditsPopup;
    public QvButtonBase _profileButton;
    public QvButtonBase _volumeButton;
    public QvButtonBase _supportButton;
    public QvButtonBase _socialButton;
    public QvButtonBase _extraButton;

    /// <summary>The player's hero.</summary>
    public ThingTile portrait;

    // Texts on the account button; the account's provider shows one of them.
    public QvTextMesh _profileText;
    public QvTextMesh _registerText;
    public QvSprite _icon;

    protected override void OnConfigure()
    {
        var provider = RegisterProvider.GetRegisterProvider(Player.current.cache.registerType, false);
        provider.ConfigureButton(_profileButton, _registerText, _profileText, _icon, this);
        if (provider is not GuestRegisterProvider && _profileButton is TextButton button)
            button.look = ButtonLook.Plain;
        // A guest's account window only leads to the registration, like the button above.
        _socialButton.gameObject.SetActive(provider is not GuestRegisterProvider || provider.hasGameGroup || provider.hasPlatformGroup);
        _supportButton.gameObject.SetActive(GameConfig.supportAddress != "");
        _extraButton.gameObject.SetActive(AssetBundlesManager.current.ODRAvailable);
        const int Blue = 2;
        portrait.Show(QvSpriteBundle.Load("Heroes"), Player.current.skinId ?? "KnightsCommon", Blue, fills: true);
        _closeButton.Tap = CloseHandler;
        _creditsPopup.Tap = _ => CreditsPopupBase.Create();
        _volumeButton.Tap = _ => Spawn(Prototype<SettingsOtherPopup>());
        _extraButton.Tap = _ => Ask("SettingsPopup.ReturnOdr", () => Player.current.variables["odrNonDisturb"] = 0);
        _exitButton.Tap = _ => AskToLeave();
        _socialButton.Tap = _ => Spawn(Prototype<SocialPopup>());
        _supportButton.Tap = AskSupport;
    }

    protected override void OnClose()
    {
        StopCoroutine(_saveAndQuit);
        base.OnClose();
    }

    private static PromptPopup Ask(string key, Action whenYes) => PromptPopup.Ask(Localization.GetMessage(key), whenYes);
}
