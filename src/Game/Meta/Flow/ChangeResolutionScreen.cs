using System.Collections;

namespace Hexbanner;

/// <summary>
/// Changes the window's size, full-screen mode and vertical sync. If the player doesn't confirm the new mode in time, the
/// previous one is restored.
/// </summary>
public static class ChangeResolutionScreen
{
    private const string PrevScreenWidth = "VideoOptions.PrevScreenWidth";
    private const string PrevScreenHeight = "VideoOptions.PrevScreenHeight";
    private const string PrevFullScreen = "VideoOptions.PrevFullScreen";
    private const string VSync = "VideoOptions.VSync";
    private const string Confirmed = "VideoOptions.Confirmed";

    private const int SecondsToConfirm = 15;

    private readonly record struct Mode(int width, int height, bool fullScreen, int vSync);

    private static Mode current =>
        new(Screen.width, Screen.height, Screen.isFullScreen, Screen.verticalSync ? 1 : 0);

    private static Mode previous => new(
        Preferences.GetInt(PrevScreenWidth), Preferences.GetInt(PrevScreenHeight), Preferences.GetInt(PrevFullScreen) != 0,
        Preferences.GetInt(VSync, 1));

    /// <summary>Also true after a restart: the player may have closed the game because he couldn't see anything.</summary>
    public static bool shouldConfirm => Preferences.GetInt(Confirmed, 1) == 0;

    /// <summary>Applies the mode without loading another scene, so that a running battle isn't lost.</summary>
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

    /// <summary>Must be called before the window opens. The window restores its size by itself.</summary>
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

    /// <summary>Restores the previous mode unless the player confirms the new one in time.</summary>
    public static IEnumerator AskToConfirm()
    {
        var prompt = PromptPopup.Create(10, Localization.GetMessageFormat("MainMenu.AcceptNewSettings", SecondsToConfirm));
        for (float left = SecondsToConfirm; left > 0 && prompt != null && prompt.result == PromptPopupResult.Unknown; left -= Time.unscaledDelta)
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
