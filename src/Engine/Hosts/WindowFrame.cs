using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Keeps the window as <see cref="Screen"/> wants it, and tells there what the player did to it.</summary>
internal static class WindowFrame
{
    private static readonly Resolution[] usualSizes =
    [
        new(1024, 768), new(1280, 720), new(1366, 768), new(1600, 900), new(1920, 1080), new(2560, 1440), new(3840, 2160),
    ];

    public static readonly Resolution smallest = new(640, 360);

    private static bool hasVerticalSync;

    public static void Open()
    {
        Raylib.SetWindowMinSize(smallest.width, smallest.height);
        ShowIcon();
        hasVerticalSync = Screen.verticalSync;
        var monitor = Raylib.GetCurrentMonitor();
        var most = new Resolution(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        Screen.resolutions =
        [
            .. usualSizes.Append(most).Distinct().Where(size => size.width <= most.width && size.height <= most.height)
                .OrderBy(size => size.width).ThenBy(size => size.height),
        ];
        ReadSize();
    }

    /// <summary>Once a picture.</summary>
    public static void Follow()
    {
        // Without a frame the game fills the monitor, and other programs stay within reach.
        if (Screen.isFullScreen != Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
            Raylib.ToggleBorderlessWindowed();
        if (Screen.isFullScreen)
            StayOnTop(Raylib.IsWindowFocused());
        if (Screen.requested is { } size && !Screen.isFullScreen)
            Raylib.SetWindowSize(size.width, size.height);
        Screen.requested = null;
        if (Screen.verticalSync != hasVerticalSync)
            SetVerticalSync(Screen.verticalSync);
        ReadSize();
    }

    private static void ShowIcon()
    {
        if (ContentFolders.Find("icon.png") is not { } file)
            return;
        var icon = Raylib.LoadImage(file);
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    /// <summary>Above the desktop's own bars, but not above the program that the player has switched to.</summary>
    private static void StayOnTop(bool isOn)
    {
        if (isOn == Raylib.IsWindowState(ConfigFlags.TopmostWindow))
            return;
        if (isOn)
            Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    private static void SetVerticalSync(bool isOn)
    {
        hasVerticalSync = isOn;
        if (isOn)
            Raylib.SetWindowState(ConfigFlags.VSyncHint);
        else
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);
    }

    private static void ReadSize() =>
        Screen.FitInto(Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));
}
