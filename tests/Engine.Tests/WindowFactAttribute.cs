namespace Hexbanner.Engine.Tests;

/// <summary>A test that opens a window; skipped where there is no screen, not even a virtual one.</summary>
public class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        if (!WindowHost.hasScreen)
            Skip = "There is no screen.";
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
