namespace Hexbanner;

/// <summary>Platform functions: application info, links, network state and sharing.</summary>
public static partial class PlatformUtilities
{
    /// <summary>Set by the developer tools. There is only one build, so the compiler can't tell.</summary>
    public static bool isDevelopmentBuild { get; set; }

    public static string GetAppId() => App.Name.ToLowerInvariant();

    public static string GetVersion() => App.version;

    /// <summary>The platform code in requests to the server.</summary>
    public static string GetPlatformCode() => "a";

    public static string GetSystemTimeZoneCode() => Clock.provider.LocalTimeZone.StandardName;
}
