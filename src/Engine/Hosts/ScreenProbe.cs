using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>Asks for a screen before the window library does, which ends the process when there is none.</summary>
internal static partial class ScreenProbe
{
    public static bool HasScreen()
    {
        if (!OperatingSystem.IsLinux())
            return true;
        try
        {
            var display = OpenDisplay(0);
            if (display != 0)
                CloseDisplay(display);
            return display != 0;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);
}
