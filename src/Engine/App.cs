namespace Hexbanner.Engine;

/// <summary>Facts about the running program, and the wish to end it.</summary>
public static class App
{
    public const string Name = "Hexbanner";

    public static string version { get; set; } = "1.5.0";

    /// <summary>The language that the system speaks, as a two-letter code.</summary>
    public static string systemLanguage { get; set; } = SystemLanguage.Find();

    /// <summary>The country of the system's settings, as a two-letter code; empty when they name none.</summary>
    public static string systemCountry { get; set; } = SystemLanguage.FindCountry();

    /// <summary>Names another save folder, so that several games can run on one machine.</summary>
    public const string HomeVariable = "HEXBANNER_HOME";

    /// <summary>Where saves, preferences and logs are kept; a tool or a test sets its own.</summary>
    public static string saveFolder { get; set; } = Environment.GetEnvironmentVariable(HomeVariable) ?? Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.Create),
        Name);

    /// <summary>True while the window is minimised: then no frames run, as on a phone.</summary>
    public static bool isPaused { get; internal set; }

    /// <summary>Called several times a second while the window is minimised.</summary>
    public static Action? whileMinimized { get; set; }

    /// <summary>True when there is nobody to see or hear: tests, simulations, tools.</summary>
    public static bool isHeadless { get; internal set; } = true;

    public static bool isQuitting { get; private set; }

    public static void Quit() => isQuitting = true;

    internal static void Reset()
    {
        isQuitting = isPaused = false;
        whileMinimized = null;
    }
}
