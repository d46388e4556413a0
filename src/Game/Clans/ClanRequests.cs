using System.Collections;

namespace Hexbanner;

/// <summary>What the windows of clans share when they talk to the server.</summary>
internal static class ClanRequests
{
    private const float LoadingDelay = 0.5f;

    /// <summary>Waits for a reply, with a message when that takes a while.</summary>
    public static IEnumerator Wait(RemoteRequest request, string messageKey) =>
        LoadingPopup.WaitFor(request, Localization.GetMessage(messageKey), LoadingDelay);

    /// <summary>Tells why a window of clans can't be opened.</summary>
    public static void TellUnavailable(RemoteError? error)
    {
        switch (error?.code)
        {
            case "maintenance":
                Tell("ClansPopupClan.Maintenance");
                break;
            case "invalid_version":
                CommonUI.current.MakeInvalidVersionPopup(Localization.GetMessage("ClansPopupClan.UpdateForAccess"), null);
                break;
            case MaintenanceNotice.Code:
                MaintenanceNotice.Show(error);
                break;
            default:
                Tell("ClansPopupClan.ClansUnavailable");
                break;
        }
    }

    /// <summary>How long the player has to wait, as far as the server has said it.</summary>
    public static TimeSpan? ReadWait(JObject? extra) =>
        extra.DateTimeUtc("currentTime") is var now && extra.DateTimeUtc("availableTime") is var free && now != default && free != default
            ? free - now
            : null;

    public static void Tell(string key) => AlertPopup.Create(Localization.GetMessage(key));

    /// <summary>Clans are for accounts that can be found again; the lobby offers to register.</summary>
    public static void OfferRegistration(string questionKey) => PromptPopup.Ask(Localization.GetMessage(questionKey), () =>
    {
        LobbyScreen.sOfferRegistration = true;
        Loader.LoadLevel("lobby");
    });
}
