using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// Applies the requests made in <see cref="Screen"/> to the window, and updates it after changes by the player.
/// </summary>
internal static class WindowFrame
{
    private static readonly Resolution[] defaultSizes =
    [
        new(1024, 768), new(1280, 720), new(1366, 768), new(1600, 900), new(1920, 1080), new(2560, 1440), new(3840, 2160),
    ];

    public static readonly Resolution smallest = new(640, 360);

    // The last known state of the window.
    private static bool isFullScreen;
    private static bool hasVerticalSync;
    private static bool isKeptAwake;

    public static void Open()
    {
        ShowIcon();
        isFullScreen = false;
        isKeptAwake = false;
        hasVerticalSync = Screen.verticalSync;
        var most = NativeWindow.monitorSizeInPixels;
        Screen.resolutions =
        [
            .. defaultSizes.Append(most).Distinct().Where(size => size.width <= most.width && size.height <= most.height)
                .OrderBy(size => size.width).ThenBy(size => size.height),
        ];
        ReadSize();
    }

    /// <summary>Called once per frame.</summary>
    public static void Follow()
    {
        if (Screen.isFullScreen != isFullScreen)
            NativeWindow.SetFullScreen(isFullScreen = Screen.isFullScreen);
        if (Screen.requested is { } size && !Screen.isFullScreen)
            NativeWindow.size = new((int)(size.width / NativeWindow.density), (int)(size.height / NativeWindow.density));
        Screen.requested = null;
        if (Screen.verticalSync != hasVerticalSync)
            NativeWindow.SetVerticalSync(hasVerticalSync = Screen.verticalSync);
        if (Screen.isKeptAwake != isKeptAwake)
            NativeWindow.KeepAwake(isKeptAwake = Screen.isKeptAwake);
        if (Screen.isCalling && !NativeWindow.isFocused)
            NativeWindow.Flash();
        Screen.isCalling = false;
        ReadSize();
    }

    /// <summary>The window manager can switch to full screen and back by itself.</summary>
    public static void TakeFullScreen(bool isOn) => Screen.isFullScreen = isFullScreen = isOn;

    private static void ShowIcon()
    {
        if (ContentFolders.Find("icon.png") is not { } file)
            return;
        // Raylib can't open all paths on Windows, such as those with letters of another language.
        var icon = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(file));
        Raylib.ImageFormat(ref icon, PixelFormat.UncompressedR8G8B8A8);
        NativeWindow.SetIcon(icon);
        Raylib.UnloadImage(icon);
    }

    private static void ReadSize()
    {
        var size = NativeWindow.sizeInPixels;
        Screen.FitInto(size.width, size.height);
    }
}
