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

    /// <summary>What the server calls this platform.</summary>
    public static string GetPlatformCode() => "a";

    public static string GetSystemTimeZoneCode() => Clock.provider.LocalTimeZone.StandardName;
}
