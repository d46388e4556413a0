using System.Collections;

namespace Hexbanner;

public sealed partial class LobbyScreen
{
    private const int NameInQuestion = 25;

    private void Wire()
    {
        playAsGuest.Tap = _ => UnlessProcessing(() =>
        {
            NewGameScreen.s_idProvider = RegisterProvider.Guest;
            Loader.LoadLevel(StartTutorial.SceneName);
        });
        playAsVK.Tap = _ => UnlessProcessing(() => SelectRegType(RegType.NewGame));
        register.Tap = _ => UnlessProcessing(() => SelectRegType(RegType.Register));
        play.Tap = continuee.Tap = _ => UnlessProcessing(Play);
        logout.Tap = contLogout.Tap = _ => AskToSignOut();
        legalButton.Tap = _ => Popup.Spawn(Popup.Prototype<LegalPopup>());
        fakeButton.Tap = _ => AskToLeave();
    }

    private void UnlessProcessing(Action act)
    {
        if (!_isProcessing)
            act();
    }

    private void Play()
    {
        if (player.isOnline)
            Loader.LoadLevel("main");
        else
            StartCoroutine(WaitForOperation(provider.ContinueGame(this)));
    }

    /// <summary>A guest can't recover his game after signing out, so he is asked twice.</summary>
    private void AskToSignOut()
    {
        if (!isGuest)
            Ask(Localization.GetMessageFormat("LobbyScreen.StopPlayAs", Shorten(player.cache.name, NameInQuestion)), SignOut);
        else
            Ask(Localization.GetMessageFormat("LobbyScreen.LostGuestProgress", player.level), () =>
                Ask(Localization.GetMessageFormat("LobbyScreen.LostGuestProgressAgreement", player.level), SignOut));
    }

    private void SignOut() => StartCoroutine(DoSignOut());

    private static IEnumerator DoSignOut()
    {
        yield return player.Logout(RemoveMode.SaveCacheDelete);
        Loader.LoadLevel("lobby");
    }

    private void AskToLeave()
    {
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
