using System.Collections;

namespace Hexbanner;

/// <summary>
/// Changes the size and kind of the window. The player has to confirm that he can still see the game, or everything goes back
/// to what it was.
/// </summary>
public static class ChangeResolutionScreen
{
    private const string PrevScreenWidth = "VideoOptions.PrevScreenWidth";
    private const string PrevScreenHeight = "VideoOptions.PrevScreenHeight";
    private const string PrevFullScreen = "VideoOptions.PrevFullScreen";
    private const string VSync = "VideoOptions.VSync";
    private const string Confirmed = "VideoOptions.Confirmed";

    private const float SecondsToConfirm = 15;

    private readonly record struct Mode(int width, int height, bool fullScreen, int vSync);

    private static Mode current =>
        new(Screen.width, Screen.height, Screen.isFullScreen, Screen.verticalSync ? 1 : 0);

    private static Mode previous => new(
        Preferences.GetInt(PrevScreenWidth), Preferences.GetInt(PrevScreenHeight), Preferences.GetInt(PrevFullScreen) != 0,
        Preferences.GetInt(VSync, 1));

    /// <summary>Also after a restart: perhaps the player ended the game because he saw nothing.</summary>
    public static bool shouldConfirm => Preferences.GetInt(Confirmed, 1) == 0;

    /// <summary>Applies it where the player is. The scene goes on, so that a battle isn't lost.</summary>
    public static void ChangeResolution(int width, int height, bool fullScreen, int vSync)
    {
        var wanted = new Mode(width, height, fullScreen, vSync);
        if (width == 0 || height == 0 || wanted == current)
            return;
        var isRevert = wanted == previous;
        if (!isRevert)
            Keep(current);
        Preferences.SetInt(Confirmed, isRevert ? 1 : 0);
        Preferences.Save();
        Apply(wanted);
        if (!isRevert)
            Player.current.hostBehaviour.StartCoroutine(AskToConfirm());
    }

    /// <summary>To be called before the window opens, which remembers the rest by itself.</summary>
    public static void RestoreVSync() => Screen.verticalSync = previous.vSync != 0;

    public static void Confirm()
    {
        Preferences.SetInt(Confirmed, 1);
        Preferences.SetInt(VSync, current.vSync);
        Preferences.Save();
    }

    public static void Revert()
    {
        Preferences.SetInt(Confirmed, 1);
        Preferences.Save();
        Apply(previous);
    }

    /// <summary>Without a Yes in time, the last mode comes back.</summary>
    public static IEnumerator AskToConfirm()
    {
        var prompt = PromptPopup.Create(10, Localization.GetMessage("MainMenu.AcceptNewSettings"));
        for (var left = SecondsToConfirm; left > 0 && prompt != null && prompt.result == PromptPopupResult.Unknown; left -= Time.unscaledDelta)
            yield return null;
        if (prompt != null && prompt.result == PromptPopupResult.Yes)
            Confirm();
        else
            Revert();
        if (prompt != null)
            prompt.Close();
    }

    private static void Keep(Mode mode)
    {
        Preferences.SetInt(PrevScreenWidth, mode.width);
        Preferences.SetInt(PrevScreenHeight, mode.height);
        Preferences.SetInt(PrevFullScreen, mode.fullScreen ? 1 : 0);
        Preferences.SetInt(VSync, mode.vSync);
    }

    private static void Apply(Mode mode)
    {
        Screen.SetResolution(mode.width, mode.height, mode.fullScreen);
        Screen.verticalSync = mode.vSync != 0;
    }
}
