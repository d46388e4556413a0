namespace Hexbanner;

/// <summary>The target frame rate.</summary>
public enum PlatformConfigurationFps { Default, Normal, High }

/// <summary>Loading and rendering settings that depend on the device.</summary>
public sealed class PlatformConfiguration
{
    /// <summary>With fewer CPU cores, loading in the background would only slow the game down.</summary>
    private const int MinCoresForAsyncLoading = 2;

    public static readonly PlatformConfiguration current = new();

    /// <summary>Whether textures are loaded asynchronously by default.</summary>
    public bool shouldLoadAsync { get; internal set; } = Environment.ProcessorCount >= MinCoresForAsyncLoading;

    /// <summary>
    /// Changes only the target frame rate. The fixed time step stays, and vertical sync is one of the player's settings.
    /// </summary>
    public void SetFps(PlatformConfigurationFps fps) => Time.targetFrameRate = fps == PlatformConfigurationFps.Normal ? 30 : 60;
}
