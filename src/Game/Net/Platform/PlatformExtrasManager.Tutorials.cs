namespace Hexbanner;

// Nobody collects these events yet.
public static partial class PlatformExtrasManager
{
    public static void LogStartTutorial(string name) { }
    public static void LogSuccessfulTutorial(string name) { }
}
