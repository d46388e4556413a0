using System.ComponentModel;
using System.Diagnostics;

namespace Hexbanner;

public static partial class PlatformUtilities
{
    /// <summary>
    /// Opens a web page or a mail draft; false on failure. Other URL schemes are refused: some URLs come from a server, and they
    /// could start programs.
    /// </summary>
    public static bool OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("https" or "http" or "mailto"))
        {
            Log.Warning($"This is no link that can be opened: {url}");
            return false;
        }
        if (App.isHeadless)
            return false;
        try
        {
            using var opened = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException or FileNotFoundException)
        {
            Log.Warning($"The system can't open {url}: {error.Message}");
            return false;
        }
    }
}
