using SDL;

namespace Hexbanner.Engine;

/// <summary>
/// Restores the size and state of the window. Its position is left to the window manager, because monitors may have changed, but
/// no part of the window is hidden.
/// </summary>
internal static class WindowPlacement
{
    private const string Width = "Window.Width", Height = "Window.Height";
    private const string Maximized = "Window.Maximized", FullScreen = "Window.FullScreen";

    /// <summary>Null when the window has never been open.</summary>
    public static Resolution? keptSize =>
        new Resolution(Preferences.GetInt(Width), Preferences.GetInt(Height)) is var size
        && size.width >= WindowFrame.smallest.width && size.height >= WindowFrame.smallest.height ? size : null;

    /// <summary>Called when the window has opened.</summary>
    public static void Restore()
    {
        var monitor = Screen.resolutions[^1];
        var size = NativeWindow.sizeInPixels;
        // A new window is enlarged like the texts and icons of the system.
        NativeWindow.area = Fit(NativeWindow.area, keptSize is null ? NativeWindow.contentScale : 1, NativeWindow.usableArea);
        if (Preferences.GetInt(Maximized) != 0 || size.width > monitor.width || size.height > monitor.height)
            NativeWindow.Maximize();
        Screen.isFullScreen = Preferences.GetInt(FullScreen) != 0;
    }

    /// <summary>Enlarges a window around its centre, as far as the screen has room for it, and moves it completely into there.</summary>
    internal static SDL_Rect Fit(SDL_Rect window, float scale, SDL_Rect room)
    {
        scale = Math.Min(scale, Math.Min((float)room.w / window.w, (float)room.h / window.h));
        int width = (int)(window.w * scale), height = (int)(window.h * scale);
        return new SDL_Rect
        {
            x = Math.Clamp(window.x + (window.w - width) / 2, room.x, room.x + room.w - width),
            y = Math.Clamp(window.y + (window.h - height) / 2, room.y, room.y + room.h - height),
            w = width,
            h = height,
        };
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
