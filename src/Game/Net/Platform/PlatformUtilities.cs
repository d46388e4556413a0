namespace Hexbanner;

/// <summary>Platform functions: application info, links, network state and sharing.</summary>
public static partial class PlatformUtilities
{
#if DEBUG
    public const bool isDevelopmentBuild = true;
#else
    public const bool isDevelopmentBuild = false;
#endif

    public static string GetAppId() => App.Name.ToLowerInvariant();

    public static string GetVersion() => App.version;

    /// <summary>The platform code in requests to the server.</summary>
    public static string GetPlatformCode() => "a";

    public static string GetSystemTimeZoneCode() => Clock.provider.LocalTimeZone.StandardName;
}
