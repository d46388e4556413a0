namespace Hexbanner.Engine.Tests;

/// <summary>
/// A test that opens a window. It is skipped without a screen, even a virtual one, and on macOS, where only the main thread can
/// open windows.
/// </summary>
public class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        if (!WindowHost.hasScreen)
            Skip = "There is no screen.";
        if (OperatingSystem.IsMacOS())
            Skip = "Only the main thread can open windows.";
    }
}

/// <summary>A test that moves the real mouse with xdotool, which only X11 allows.</summary>
public sealed class MouseFactAttribute : WindowFactAttribute
{
    public MouseFactAttribute()
    {
        if (!File.Exists("/usr/bin/xdotool"))
            Skip ??= "xdotool isn't installed.";
        if (Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 })
            Skip ??= "xdotool needs an X11 screen.";
    }
}
