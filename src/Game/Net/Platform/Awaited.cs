// The frame rates that the platform offers, until its configuration lands itself: delete this file then.
namespace Hexbanner;

public enum PlatformConfigurationFps { Default, Normal, High }

public sealed class PlatformConfiguration
{
    public static readonly PlatformConfiguration current = new();
    public void SetFps(PlatformConfigurationFps mode) => Time.targetFrameRate = mode == PlatformConfigurationFps.Normal ? 30 : 60;
}

public static partial class PlatformUtilities
{
    /// <summary>The number of this platform in the lists of the server's configuration.</summary>
    public static int GetPlatform() => 2;
}
