using System.Collections;

namespace Hexbanner;

// Deleting the account. It happens some days after the request, and only for the platforms, account types and languages that the
// server settings allow.
public sealed partial class SocialPopup
{
    private const int SecondsOfDay = 86400;

    private static bool CanDelete() => cache.registerType != RegisterProvider.Guest && cache.deleteAccountTimer <= 0
        && Allows(GameConfig.deletionPlatform, (int)PlatformUtilities.GetPlatform())
        && Allows(GameConfig.deletionLogin, cache.registerType)
        && Allows(GameConfig.deletionLocale, Localization.GetSystemLanguageCode());

    /// <summary>Whether the list contains the entry. An empty list allows all.</summary>
    private static bool Allows<T>(List<T>? list, T entry) => list is not { Count: > 0 } || list.Contains(entry);

    private IEnumerator BeginDeletion()
    {
        if (GameConfig.deletionNeedReserveEmail)
        {
            using var request = Remote.CheckEmailStatus(cache.registerType);
            yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), waitTime: 0.5f);
            if (request.error?.code == "not_found_social")
            {
                PromptPopup.Ask(Localization.GetMessage("SocialPopup.Del2"), () => Spawn(Prototype<ReserveEmailPopup>()));
                yield break;
            }
            if (request.status != RemoteRequestStatus.OK)
            {
                AlertPopup.TellFailure(request.error);
                yield break;
            }
        }
        PromptPopup.Ask(TellDelay("SocialPopup.Del1"), () => this.StartRequest(DeleteAccount())).AsWarning();
    }

    private IEnumerator DeleteAccount()
    {
        using var request = Remote.DeleteAccount(cache.registerType);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), waitTime: 0.5f);
        if (request.status != RemoteRequestStatus.OK)
        {
            AlertPopup.TellFailure(request.error);
            yield break;
        }
        if (GameConfig.deletionNeedReserveEmail)
        {
            AlertPopup.Create(Localization.GetMessage("SocialPopup.Del3"));
            cache.deleteAccountTimer = GameConfig.deletionDelay * SecondsOfDay;
        }
        else
            AlertPopup.Create(TellDelay("SocialPopup.Del4")).onClose = _ => LobbyScreen.Logout(RemoveMode.SaveDelete, null);
        Close();
    }

    /// <summary>The remaining time, in whole days as long as there are any: a minute after the request they are still as many.</summary>
    public static string DescribeDelay(int seconds) =>
        seconds > SecondsOfDay
            ? Localization.GetMessageFormat("Common.DayCount", (seconds + SecondsOfDay - 1) / SecondsOfDay)
            : Utilities.MakeTimeOneComponent(seconds);

    private static string TellDelay(string key) => Localization.GetMessageFormat(key, GameConfig.deletionDelay);

    [TextKeys]
    private static IEnumerable<string> TextKeys() => ["SocialPopup.Del1", "SocialPopup.Del4"];
}
