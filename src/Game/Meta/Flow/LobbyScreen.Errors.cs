using System.Collections;

namespace Hexbanner;

public sealed partial class LobbyScreen
{
    /// <summary>The error key for a failed login.</summary>
    public static string GetLoginError(PlayerLoginResult result) =>
        result == PlayerLoginResult.UpdateRequired ? "update_required" : "cant_login";

    /// <param name="onClose">Called when the player closes the message.</param>
    public static void ShowError(string? errorKey, Action? onClose)
    {
        switch (errorKey)
        {
            case null or "":
                return;
            case "update_required":
                CommonUI.current.MakeInvalidVersionPopup(Localization.GetMessage("LobbyScreen.UpdateYourApp"), onClose);
                return;
            case "prev_session":
                ContinuePreviousSessionPopup(onClose);
                return;
        }
        AlertPopup.Create(Localization.GetMessage("LobbyScreen." + GetMessageKey(errorKey))).onClose = _ => onClose?.Invoke();
    }

    private static string GetMessageKey(string errorKey) => errorKey switch
    {
        "fb_disconnected" => "FbOff",
        "vk_disconnected" => "VkOff",
        "apple_disconnected" => "AppleOff",
        "fb_unknown" => "CantSignInWithFb",
        "vk_unknown" => "CantSignInWithVk",
        "apple_unknown" => "CantSignInWithApple",
        "not_authenticated" => "AnotherDeviceEnter",
        "wipe_server" => "AccountNotExist",
        "invalid_registration" => "AccountUpdate",
        "cant_login" => "CantEnterTheGame",
        "cant_continue" => "CantContinueOfflineSession",
        _ => "CantConnect",
    };

    /// <summary>
    /// With this error the account doesn't exist any more, so the local save is deleted. After any other error it can contain progress
    /// that the server hasn't received, and is kept: the next sign-in takes the newer game.
    /// </summary>
    private static bool EndsSave(string? errorKey) => errorKey == "wipe_server";

    /// <summary>Asks whether to end the session on another device and continue the game here.</summary>
    public static void ContinuePreviousSessionPopup(Action? onClose)
    {
        var prompt = PromptPopup.Create(Localization.GetMessage("LobbyScreen.ContinueWithAnotherDeviceEnter"), 1.05f, 1);
        prompt.onResult = _ =>
        {
            if (prompt.result == PromptPopupResult.Yes)
                EnterAgain();
            onClose?.Invoke();
        };
    }

    private static void EnterAgain()
    {
        if (player.isOnline)
        {
            Loader.LoadLevel("main");
            return;
        }
        LoadingPopup.Create(Localization.GetMessage("LobbyScreen.EnterGame"), waitTime: 0.5f, minimumShowTime: 1);
        var host = player.hostBehaviour;
        host.StartCoroutine(WaitForRelogin(provider.QuickLogin(host, null)));
    }

    /// <summary>Must run on an object that survives loading another scene.</summary>
    private static IEnumerator WaitForRelogin(RegisterProviderOperation operation)
    {
        if (current != null)
            current._isProcessing = true;
        yield return operation;
        Loader.LoadLevel(operation.IsSuccessful ? "main" : "lobby");
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        from key in (string[])
        [
            "fb_disconnected", "vk_disconnected", "apple_disconnected", "fb_unknown", "vk_unknown", "apple_unknown",
            "not_authenticated", "wipe_server", "invalid_registration", "cant_login", "cant_continue", "",
        ]
        select "LobbyScreen." + GetMessageKey(key);
}
