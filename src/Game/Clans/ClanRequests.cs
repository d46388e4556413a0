using System.Collections;

namespace Hexbanner;

/// <summary>Shared helpers of the clan popups for requests to the server and their errors.</summary>
internal static class ClanRequests
{
    private const float LoadingDelay = 0.5f, FadeSeconds = 0.5f;

    /// <summary>Waits for a reply, and shows a loading popup if it takes longer than half a second.</summary>
    public static IEnumerator Wait(RemoteRequest request, string messageKey) =>
        LoadingPopup.WaitFor(request, Localization.GetMessage(messageKey), LoadingDelay);

    /// <summary>Replaces the spinner of a list by its loaded content.</summary>
    public static IEnumerator FadeIn(QvOpacityController content, QvSprite spinner)
    {
        for (var time = 0f; time < FadeSeconds; time += Time.unscaledDelta)
        {
            content.opacity = time / FadeSeconds;
            spinner.opacity = 1 - time / FadeSeconds;
            yield return null;
        }
        content.opacity = 1;
        spinner.opacity = 0;
    }

    /// <summary>Shows an alert with the reason why a clan popup can't be opened.</summary>
    public static void AlertUnavailable(RemoteError? error)
    {
        switch (error?.code)
        {
            case "maintenance":
                Alert("ClansPopupClan.Maintenance");
                break;
            case "invalid_version":
                CommonUI.current.MakeInvalidVersionPopup(Localization.GetMessage("ClansPopupClan.UpdateForAccess"), null);
                break;
            case MaintenanceNotice.Code:
                MaintenanceNotice.Show(error);
                break;
            default:
                Alert("ClansPopupClan.ClansUnavailable");
                break;
        }
    }

    /// <summary>Tells when clans can be joined and founded again, if the server has refused too many such requests from one address.</summary>
    /// <returns>False for another error.</returns>
    public static bool ExplainLimit(RemoteError? error)
    {
        if (error?.code != "too_often" || RemoteError.ReadWait(error.extra) is not { } wait)
            return false;
        AlertPopup.Create(Localization.GetMessageFormat("ClansPopupClan.TooOften", Utilities.MakeTime((long)Math.Ceiling(wait.TotalSeconds))));
        return true;
    }

    public static void Alert(string key) => AlertPopup.Create(Localization.GetMessage(key));

    /// <summary>
    /// For servers that admit only registered players to clans: asks a guest whether he wants to register, which he does in the
    /// lobby.
    /// </summary>
    public static void OfferRegistration(string questionKey) => PromptPopup.Ask(Localization.GetMessage(questionKey), () =>
    {
        LobbyScreen.sOfferRegistration = true;
        Loader.LoadLevel("lobby");
    });
}
