/*
 * Shows desktop notices by starting the system's own command, and does nothing on other systems or
 * when headless.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Hexbanner;

public static partial class PlatformUtilities
{
    private const string AppleScript = "on run texts\ndisplay notification (item 1 of texts) with title (item 2 of texts)\nend run";

    /// <summary>Shows a desktop notification, on systems that have a command for it.</summary>
    public static void ShowNotice(string text)
    {
        // The text is passed as a separate argument, not built into the script, and "--" keeps one
        // that starts with '-' from being read as an option.
        ProcessStartInfo? command = OperatingSystem.IsLinux() ? new("notify-send", ["--app-name", App.Name, "--", App.Name, text])
            : OperatingSystem.IsMacOS() ? new("osascript", ["-e", AppleScript, text, App.Name])
            : null;
        if (command is null || App.isHeadless)
            return;
        try
        {
            using var shown = Process.Start(command);
        }
        catch (Win32Exception error)
        {
            Log.Info($"The desktop can't show a notice: {error.Message}");
        }
    }
}
