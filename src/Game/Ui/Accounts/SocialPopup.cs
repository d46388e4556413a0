/*
 * Sets up the account popup for the player's type of registration. OnConfigure looks up the
 * matching provider, connects the taps and uses Offer to show just the actions that apply. For
 * guests it ends early with a fixed figure and a note. Other accounts get their own hero, name, ID
 * and email at once, and LoadPhoto then adds the network's photo when it arrives. ChangeName
 * updates the name and its button after the nickname popup closes.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The account popup: the player's name, photo and account type, with the actions that this type offers.</summary>
public sealed partial class SocialPopup : Popup
{
    /// <summary>
    /// Key of the creature that guests see in place of a hero. It must exist in CreatureMetadata,
    /// because the result of Find is used without a null check.
    /// </summary>
    private const string Gatekeeper = "Guardian";
    /// <summary>
    /// Player variable with two effects once it is true: the nickname button is no longer offered,
    /// and LoadPhoto keeps the cached name.
    /// </summary>
    private const string NicknameChanged = "change_nickname";

    public QvButtonBase _closeButton;

    /// <summary>Opens the game's own community.</summary>
    public QvButtonBase _groupButton;
    public QvTextMesh _buttonGroupLabel;

    /// <summary>Opens the game's community at the player's social network.</summary>
    public QvButtonBase _gameGroupButton;
    public QvTextMesh _platformLabel;

    public QvButtonBase _changeNickButton;

    /// <summary>The player's photo, which opens the options of his social network.</summary>
    public QvButtonBase _networkButton;

    public QvButtonBase _registerButton;
    public QvButtonBase _reserveButton;
    public QvButtonBase _deleteButton;
    public QvTextMesh _nameUser, _idUser, _emailUser;

    /// <summary>Text that tells guests why to register.</summary>
    public QvTextMesh guestNote;

    public Landscape ground;

    /// <summary>
    /// Set first in OnConfigure, because the offers, the community taps and LoadPhoto depend on it.
    /// </summary>
    private RegisterProvider provider;

    private static PlayerCache cache => Player.current.cache;

    protected override void OnConfigure()
    {
        provider = RegisterProvider.GetRegisterProvider(cache.registerType, false);
        var isGuest = provider is GuestRegisterProvider;
        _closeButton.Tap = CloseHandler;
        _groupButton.Tap = _ => provider.JoinGameGroup();
        _gameGroupButton.Tap = _ => provider.JoinPlatformGroup();
        _changeNickButton.Tap = _ => StartCoroutine(ChangeName());
        _reserveButton.Tap = _ => Spawn(Prototype<ReserveEmailPopup>());
        _deleteButton.Tap = _ => this.StartRequest(BeginDeletion());
        _registerButton.Tap = _ => LobbyScreen.ManageAccount(this);
        _networkButton.IsEnabled = cache.registerType is RegisterProvider.Vk or RegisterProvider.Fb;
        // The button is enabled just for VK and Facebook, so whatever isn't VK here is Facebook.
        _networkButton.Tap = _ => Spawn<NetworkSettingsPopup>(
            cache.registerType == RegisterProvider.Vk ? Prototype<VKSettingsPopup>() : Prototype<FBSettingsPopup>());
        var isVk = cache.registerType == RegisterProvider.Vk;
        _buttonGroupLabel.text = Localization.GetMessage(isVk ? "SocialPopup.ContentGameGroupText0" : "SocialPopup.MainSite");
        _platformLabel.text = Localization.GetMessage(isVk ? "SocialPopup.GamesGroup" : "SocialPopup.WebSite");
        Offer(_groupButton, provider.hasGameGroup);
        Offer(_gameGroupButton, provider.hasPlatformGroup);
        Offer(_changeNickButton, CanChangeName());
        Offer(_reserveButton, cache.registerType is RegisterProvider.Vk or RegisterProvider.Fb
            && !cache.hasReserveEmail && !cache.vars.disableForceReserve);
        Offer(_deleteButton, CanDelete());
        Offer(_registerButton, isGuest);
        guestNote.opacity = isGuest ? 1 : 0;
        ground.Show("courtyard");
        if (isGuest)
        {
            // The name, ID and email keep the empty texts from the template, and no photo is
            // requested.
            hero.Show(CreatureMetadata.Find(Gatekeeper)!);
            return;
        }
        hero.ShowOwnHero();
        ShowName(cache.name);
        _idUser.text = "ID: " + Player.current.formattedUserId;
        _emailUser.text = cache.userEmail;
        StartCoroutine(LoadPhoto());
    }

    /// <summary>
    /// The "or" patterns form one test before &amp;&amp; applies, so the variable blocks the change
    /// for all four account types.
    /// </summary>
    private static bool CanChangeName() => !Player.current.variables.Bool(NicknameChanged)
        && cache.registerType is RegisterProvider.Email or RegisterProvider.Fb or RegisterProvider.Vk or RegisterProvider.Yandex;

    private IEnumerator ChangeName()
    {
        yield return Utilities.WaitForPopup(Spawn(Prototype<ChangeNicknamePopup>()));
        // The name is read from the cache again, so this is right whether the player changed it or
        // just closed the popup.
        ShowName(cache.name);
        Offer(_changeNickButton, CanChangeName());
    }

    private static void Offer(QvButtonBase button, bool isOffered) => button.gameObject.SetActive(isOffered);

    /// <summary>
    /// The name is shortened before it is escaped, so that characters added by the escaping don't
    /// count towards the limit and can't be cut apart. A null result gives a null text.
    /// </summary>
    private void ShowName(string? name) => _nameUser.text = Utilities.ScaleStringWidth(name, AccountRules.MaxNameLength)?.EscapeMarkup();
}
