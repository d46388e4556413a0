namespace Hexbanner.Engine;

/// <summary>On Windows, virus scanners hold new files for a moment, and neither these nor their folders can be moved then.</summary>
internal static class WindowsFiles
{
    private static readonly TimeSpan longestScan = TimeSpan.FromSeconds(2), pause = TimeSpan.FromMilliseconds(20);

    /// <summary>Repeats an access to a file for two seconds while it fails. On other systems it only tries once.</summary>
    public static void Retry(Action access)
    {
        for (var waited = TimeSpan.Zero; ; waited += pause)
        {
            try
            {
                access();
                return;
            }
            catch (Exception error) when (
                OperatingSystem.IsWindows() && waited < longestScan && error is (IOException or UnauthorizedAccessException))
            {
                Thread.Sleep(pause);
            }
        }
    }
}
