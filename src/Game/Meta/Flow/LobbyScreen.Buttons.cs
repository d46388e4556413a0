/*
 * Decides what each lobby button does. Show calls Wire late, once ChoosePanel has picked a panel
 * and the textures have loaded. Actions that start a game or a sign-in go through
 * UnlessProcessing, which shares _isProcessing with the coroutines that set it while they run.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class LobbyScreen
{
    private void Wire()
    {
        playAsGuest.Tap = _ => UnlessProcessing(() =>
        {
            NewGameScreen.s_idProvider = RegisterProvider.Guest;
            Loader.LoadLevel(NewGameScreen.firstScene);
        });
        playAsVK.Tap = _ => UnlessProcessing(() => SelectRegType(RegType.NewGame));
        register.Tap = _ => UnlessProcessing(() => SelectRegType(RegType.Register));
        // The two buttons sit on different panels, of which ChoosePanel shows one, so they can
        // share an action.
        play.Tap = continuee.Tap = _ => UnlessProcessing(Play);
        logout.Tap = contLogout.Tap = _ => AskToSignOut();
        legalButton.Tap = _ => Popup.Spawn(Popup.Prototype<LegalPopup>());
        soundButton.Tap = _ => Popup.Spawn(Popup.Prototype<SettingsVolumePopup>());
        fakeButton.Tap = _ => AskToLeave();
    }

    /// <summary>
    /// The flag is read at the tap, not when the button is wired, so buttons work again after Stay
    /// clears it.
    /// </summary>
    private void UnlessProcessing(Action act)
    {
        if (!_isProcessing)
            act();
    }

    private void Play()
    {
        if (player.isOnline)
            Loader.LoadLevel("main");
        else if (isWaitingForGame)
            emailProvider.BeginNewAccount();
        else
            StartCoroutine(WaitForOperation(provider.ContinueGame(this)));
    }

    private void AskToLeave()
    {
        // The back key also arrives here while a popup is open; without this check a second
        // question would cover the first.
        if (PopupBase.popupsCount > 0)
            return;
        if (player.isOnline)
            Ask(Localization.GetMessage("SettingsPopup.SaveAndCloseApp"), () => StartCoroutine(SaveAndQuit()));
        else
            Ask(Localization.GetMessage("LobbyScreen.Close"), App.Quit);
    }

    private static IEnumerator SaveAndQuit() => SettingsPopup.QuitAfter(SaveManager.Save(player, false));

    private static void Ask(string question, Action whenYes) => PromptPopup.Create(question, 1, 1).onResult = prompt =>
    {
        if (prompt.result == PromptPopupResult.Yes)
            whenYes();
    };
}
