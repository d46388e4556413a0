namespace Hexbanner.Engine.Tests;

/// <summary>A test that opens a window; skipped where there is no screen, not even a virtual one.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            Skip = "There is no screen.";
    }
}
