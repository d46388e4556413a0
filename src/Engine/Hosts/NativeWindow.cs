using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using SDL;
using static SDL.SDL3;

namespace Hexbanner.Engine;

/// <summary>
/// The window of the operating system and its OpenGL context, created by SDL and used by Raylib. Sizes and positions are in
/// system units, which can be several pixels on a high-density screen.
/// </summary>
internal static unsafe class NativeWindow
{
    private static SDL_Window* window;
    private static SDL_GLContextState* context;

    public static bool isFocused => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);
    public static bool isMinimized => Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);
    public static bool isMaximized => Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);

    public static Resolution size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return new Resolution(width, height);
        }
        set => SDL_SetWindowSize(window, value.width, value.height);
    }

    /// <summary>Size and position without title bar and borders.</summary>
    public static SDL_Rect area
    {
        get
        {
            SDL_Rect area;
            SDL_GetWindowPosition(window, &area.x, &area.y);
            SDL_GetWindowSize(window, &area.w, &area.h);
            return area;
        }
        set
        {
            if (value.Equals(area))
                return;
            SDL_SetWindowSize(window, value.w, value.h);
            SDL_SetWindowPosition(window, value.x, value.y);
        }
    }

    /// <summary>The part of the screen that the window can cover: taskbars and its own title bar need the rest.</summary>
    public static SDL_Rect usableArea
    {
        get
        {
            // Window managers add the title bar after the window has opened.
            SDL_SyncWindow(window);
            int top, left, bottom, right;
            SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
            SDL_Rect screen;
            if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &screen))
                return area;
            return new SDL_Rect { x = screen.x + left, y = screen.y + top, w = screen.w - left - right, h = screen.h - top - bottom };
        }
    }

    /// <summary>How much larger than usual the player's system shows texts and icons, if programs have to do that themselves.</summary>
    public static float contentScale =>
        SDL_GetDisplayContentScale(SDL_GetDisplayForWindow(window)) is var scale and > 0 ? scale : 1;

    public static Resolution sizeInPixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new Resolution(Math.Max(1, width), Math.Max(1, height));
        }
    }

    /// <summary>Pixels per system unit.</summary>
    public static float density => SDL_GetWindowPixelDensity(window) is var pixels and > 0 ? pixels : 1;

    public static Resolution monitorSizeInPixels =>
        SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window)) is var mode && mode != null
            ? new Resolution((int)(mode->w * mode->pixel_density), (int)(mode->h * mode->pixel_density))
            : sizeInPixels;

    /// <summary>Throws an <see cref="InvalidOperationException"/> with a one-line message for the player if it fails.</summary>
    public static void Open(string title, Resolution size, Resolution smallest, bool verticalSync)
    {
        // The program handles signals itself, and a click that activates the window is handled like any other.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // With XInput2, X11 reports a quick click that activates the window twice.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        // Without Wayland, SDL's search for it logs errors on the console.
        if (OperatingSystem.IsLinux() && !WindowHost.HasVariable("WAYLAND_DISPLAY"))
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new InvalidOperationException($"No display could be opened: {SDL_GetError()}.");
        try
        {
            OpenWindow(title, size);
            SDL_SetWindowMinimumSize(window, smallest.width, smallest.height);
            SetVerticalSync(verticalSync);
            KeepAwake(false);
            SDL_StartTextInput(window);
            Rlgl.LoadExtensions((delegate* unmanaged[Cdecl]<byte*, nint>)&FindFunction);
            Rlgl.GlInit(size.width, size.height);
        }
        catch
        {
            CloseWindow();
            throw;
        }
    }

    private static void OpenWindow(string title, Resolution size)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        window = SDL_CreateWindow(title, size.width, size.height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window != null)
            context = SDL_GL_CreateContext(window);
        if (context == null)
            throw new InvalidOperationException($"No window with OpenGL 3.3 or newer could be opened: {SDL_GetError()}.");
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint FindFunction(byte* name) => SDL_GL_GetProcAddress(name);

    public static void Close()
    {
        Rlgl.GlClose();
        CloseWindow();
    }

    private static void CloseWindow()
    {
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        context = null;
        window = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Shows the rendered frame. With vertical synchronization it may wait for the monitor.</summary>
    public static void Present() => SDL_GL_SwapWindow(window);

    public static void Wait(double seconds) => SDL_DelayNS((ulong)(seconds * 1e9));

    public static void Maximize() => SDL_MaximizeWindow(window);

    /// <summary>A borderless window that fills the monitor, so that other programs stay accessible.</summary>
    public static void SetFullScreen(bool isOn) => SDL_SetWindowFullscreen(window, isOn);

    public static void SetVerticalSync(bool isOn) => SDL_GL_SetSwapInterval(isOn ? 1 : 0);

    /// <summary>Prevents the screen saver and the monitor's standby.</summary>
    public static void KeepAwake(bool isOn) => _ = isOn ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();

    /// <summary>Its taskbar entry flashes until the window is activated.</summary>
    public static void Flash() => SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    public static string ReadClipboard() => SDL_GetClipboardText() ?? "";

    public static void WriteClipboard(string text) => SDL_SetClipboardText(text);

    public static void SetIcon(Image icon)
    {
        var surface = SDL_CreateSurfaceFrom(
            icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, (nint)icon.Data, icon.Width * sizeof(Color32));
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    private static bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;
}
