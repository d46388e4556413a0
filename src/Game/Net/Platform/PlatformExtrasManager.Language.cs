namespace Hexbanner;

public static partial class PlatformExtrasManager
{
    public static string systemLanguage => App.systemLanguage;

    /// <summary>The system isn't asked for it yet.</summary>
    public static string systemCountry => "";

    /// <summary>Nobody is told of good ratings yet.</summary>
    public static void LogPushFeedback() { }
}
