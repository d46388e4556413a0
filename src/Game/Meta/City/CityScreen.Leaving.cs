using System.Collections;

namespace Hexbanner;

// Leaving the game, and an account that is about to be deleted.
public sealed partial class CityScreen
{
    private void AskToLeave()
    {
        // The key was meant for the building that is about to open.
        if (hasDelayedTap)
            return;
        PromptPopup.Create(Localization.GetMessage("SettingsPopup.SaveAndCloseApp"), 1, 1).onResult = answer =>
        {
            if (answer.result == PromptPopupResult.Yes)
                StartCoroutine(SettingsPopup.SaveAndQuit());
        };
    }

    /// <summary>Asks whether to cancel the account's scheduled deletion. Only "No" keeps it scheduled.</summary>
    private IEnumerator AskToKeepAccount()
    {
        var announcement = Localization.GetMessageFormat("CityScreen.Del1", SocialPopup.DescribeDelay(cache.deleteAccountTimer)) + "\n";
        var prompt = PromptPopup.Create(announcement + Localization.GetMessage("CityScreen.Del2"), 1.05f, 1);
        yield return prompt.WaitForResult();
        if (prompt.result != PromptPopupResult.No)
            yield return CancelDeletion();
        else
            AlertPopup.Create(announcement + Localization.GetMessage("CityScreen.Del3")).onClose =
                _ => LobbyScreen.Logout(RemoveMode.SaveDelete, null);
    }

    private static IEnumerator CancelDeletion()
    {
        var request = Remote.CancelAccountDeletion();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), 0.5f);
        if (request.status != RemoteRequestStatus.OK)
        {
            AlertPopup.TellFailure(request.error);
            yield break;
        }
        cache.deleteAccountTimer = 0;
        AlertPopup.Create(Localization.GetMessage("CityScreen.Del4"));
    }
}
