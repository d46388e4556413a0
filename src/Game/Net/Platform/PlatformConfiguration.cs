namespace Hexbanner;

/// <summary>How many frames a second are drawn.</summary>
public enum PlatformConfigurationFps { Default, Normal, High }

/// <summary>How the game loads and draws on this device.</summary>
public sealed class PlatformConfiguration
{
    /// <summary>With fewer processor cores, loading in the background would only slow the game down.</summary>
    private const int MinCoresForAsyncLoading = 2;

    public static readonly PlatformConfiguration current = new();

    /// <summary>Textures are loaded in the background, unless their user says otherwise.</summary>
    public bool shouldLoadAsync { get; } = Environment.ProcessorCount >= MinCoresForAsyncLoading;

    /// <summary>The game's steps and the vertical sync, which belongs to the player's settings, stay as they are.</summary>
    public void SetFps(PlatformConfigurationFps fps) => Time.targetFrameRate = fps == PlatformConfigurationFps.Normal ? 30 : 60;
}
