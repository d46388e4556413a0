namespace Hexbanner.Engine;

/// <summary>Information about the running program, and the request to quit.</summary>
public static class App
{
    public const string Name = "Hexbanner";

    public static string version { get; set; } = "1.5.0";

    /// <summary>The system language as a two-letter code.</summary>
    public static string systemLanguage { get; set; } = SystemLanguage.Find();

    /// <summary>The country of the system settings as a two-letter code; empty if there is none.</summary>
    public static string systemCountry { get; set; } = SystemLanguage.FindCountry();

    /// <summary>The environment variable for another save folder, so that several games can run on one machine.</summary>
    public const string HomeVariable = "HEXBANNER_HOME";

    /// <summary>The folder for saves, preferences and logs; tools and tests set their own.</summary>
    public static string saveFolder { get; set; } = Environment.GetEnvironmentVariable(HomeVariable) ?? Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        Name);

    /// <summary>True while the window is minimized: no frames run then, as on a phone.</summary>
    public static bool isPaused { get; internal set; }

    /// <summary>Called several times a second while the window is minimised.</summary>
    public static Action? whileMinimized { get; set; }

    /// <summary>True without window and sound: tests, simulations, tools.</summary>
    public static bool isHeadless { get; internal set; } = true;

    public static bool isQuitting { get; private set; }

    public static void Quit() => isQuitting = true;

    internal static void Reset()
    {
        isQuitting = isPaused = false;
        whileMinimized = null;
    }
}
