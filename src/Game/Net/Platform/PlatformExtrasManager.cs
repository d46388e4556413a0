using System.Diagnostics;

namespace Hexbanner;

/// <summary>What the game asks of the device, and what it would tell services that a desktop doesn't have.</summary>
public static class PlatformExtrasManager
{
    public static string systemLanguage => App.systemLanguage;

    /// <summary>The system isn't asked for it yet.</summary>
    public static string systemCountry => "";

    /// <summary>Seconds by a clock that runs evenly, whatever the date is set to.</summary>
    public static double GetTimeElapsed() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>After each sign-in.</summary>
    public static void Check() { }

    /// <summary>Push notices go to phones; here there is nobody to tell.</summary>
    public static void UpdateTags() { }

    // Nobody collects these events yet.
    public static void TrackRegister() { }
    public static void LogLevel(int level) { }
    public static void LogAddDiamonds(string itemType, string itemId, int amount) { }
    public static void LogSpendDiamonds(string itemType, string itemId, int amount) { }
    public static void LogUseSpell(string typeBattle, string typeLevel, string nameSpell) { }
    public static void LogUseUnits(string typeBattle, string typeLevel, string nameUnit) { }
    public static void LogStartBattle(string world, string battle) { }
    public static void LogWinBattle(string world, string battle) { }
    public static void LogLoseBattle(string world, string battle) { }
    public static void LogWinDungeon(string campaign, string dungeon) { }
    public static void LogStartTutorial(string name) { }
    public static void LogSuccessfulTutorial(string name) { }
    public static void LogOpenFeedback() { }
    public static void LogPushFeedback() { }
}
