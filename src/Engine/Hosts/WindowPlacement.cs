namespace Hexbanner.Engine;

/// <summary>
/// Restores the size and state of the window. Its position is left to the window manager, because monitors may have changed.
/// </summary>
internal static class WindowPlacement
{
    private const string Width = "Window.Width", Height = "Window.Height";
    private const string Maximized = "Window.Maximized", FullScreen = "Window.FullScreen";

    public static Resolution SizeOr(Resolution usual)
    {
        var kept = new Resolution(Preferences.GetInt(Width), Preferences.GetInt(Height));
        return kept.width >= WindowFrame.smallest.width && kept.height >= WindowFrame.smallest.height ? kept : usual;
    }

    /// <summary>Called when the window has opened.</summary>
    public static void Restore()
    {
        var monitor = Screen.resolutions[^1];
        var size = NativeWindow.sizeInPixels;
        if (Preferences.GetInt(Maximized) != 0 || size.width > monitor.width || size.height > monitor.height)
            NativeWindow.Maximize();
        Screen.isFullScreen = Preferences.GetInt(FullScreen) != 0;
    }

    /// <summary>Called when the window has changed. Stores the size to which it returns from full screen.</summary>
    public static void Store()
    {
        Preferences.SetInt(FullScreen, Screen.isFullScreen ? 1 : 0);
        if (Screen.isFullScreen)
            return;
        Preferences.SetInt(Maximized, NativeWindow.isMaximized ? 1 : 0);
        if (NativeWindow.isMaximized)
            return;
        Preferences.SetInt(Width, NativeWindow.size.width);
        Preferences.SetInt(Height, NativeWindow.size.height);
    }
}
