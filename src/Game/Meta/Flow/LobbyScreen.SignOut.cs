using System.Collections;

namespace Hexbanner;

// Every end of a session passes here, so that the server has the game before it is removed from this device.
public sealed partial class LobbyScreen
{
    private const int NameInQuestion = 25;

    /// <summary>A guest can't recover his game after signing out, so he is asked twice.</summary>
    private void AskToSignOut()
    {
        if (isWaitingForGame)
            Ask(Localization.GetMessageFormat("LobbyScreen.ForgetNewAccount", Shorten(EmailRegisterProvider.newAccountName, NameInQuestion)),
                () => StartCoroutine(SignOut()));
        else if (!isGuest)
            PromptPopup.Create(Localization.GetMessageFormat("LobbyScreen.StopPlayAs", Shorten(player.cache.name, NameInQuestion))).onResult =
                prompt =>
                {
                    if (prompt.result == PromptPopupResult.Yes)
                        StartCoroutine(SignOut());
                    else
                        Stay();
                };
        else
        {
            var level = player.hasContent ? player.level : SaveManager.Load().Level;
            Ask(Localization.GetMessageFormat("LobbyScreen.LostGuestProgress", level), () =>
                Ask(Localization.GetMessageFormat("LobbyScreen.LostGuestProgressAgreement", level), () => StartCoroutine(StartOver())));
        }
    }

    private IEnumerator SignOut()
    {
        _isProcessing = true;
        if (player.isOnline)
        {
            var save = SendGame();
            yield return LoadingPopup.WaitFor(save, Localization.GetMessage("Screen.Saving"), waitTime: 0.5f);
            if (Remote.isLost)
            {
                LoaderScreen.Restart();
                yield break;
            }
            // After a sign-in on another device, the server has a later game.
            if (save.Status is not (SaveManagerSaveResultStatus.OK or SaveManagerSaveResultStatus.NotAuthenticated))
            {
                var prompt = PromptPopup.Create(Localization.GetMessageFormat("LobbyScreen.NotSent", GetTimeWithoutServer())).AsWarning();
                yield return prompt.WaitForResult();
                if (prompt.result != PromptPopupResult.Yes)
                {
                    Stay();
                    yield break;
                }
            }
        }
        yield return player.Logout(RemoveMode.SaveCacheDelete);
        Loader.LoadLevel("lobby");
    }

    private static IEnumerator StartOver()
    {
        // Nobody can sign in to this account again.
        SaveManager.Delete(player);
        yield return player.Logout(RemoveMode.SaveCacheDelete);
        Loader.LoadLevel("lobby");
    }

    /// <summary>Signs out a player whom another screen has sent here.</summary>
    private static IEnumerator Leave(RemoveMode mode)
    {
        if (player.isOnline && Remote.isAuthenticated)
            yield return SendGame();
        yield return player.Logout(mode);
    }

    private static ISaveManagerSaveResult SendGame()
    {
        player.Save(important: true);
        return SaveManager.Save(player, isLocalSave: false);
    }

    private static string GetTimeWithoutServer() =>
        Utilities.MakeTimeOneComponent((long)(Clock.utcNow - player.lastTimeSaveUtc).TotalSeconds);
}
