namespace Hexbanner;

/// <summary>What the platform knows about this program.</summary>
public static partial class PlatformUtilities
{
#if DEBUG
    public const bool isDevelopmentBuild = true;
#else
    public const bool isDevelopmentBuild = false;
#endif

    public static string GetAppId() => App.Name.ToLowerInvariant();

    public static string GetVersion() => App.version;
}
