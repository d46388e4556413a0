using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// Asks the system for the language of its user. The class library doesn't know it here, since the program runs
/// in the invariant culture.
/// </summary>
internal static partial class SystemLanguage
{
    private const int LongestLocaleName = 85;

    [LibraryImport("kernel32.dll")]
    private static unsafe partial int GetUserDefaultLocaleName(char* name, int length);

    public static string Find()
    {
        if (OperatingSystem.IsWindows())
            return CodeOf(FindOnWindows());
        foreach (var variable in new[] { "LC_ALL", "LC_MESSAGES", "LANG" })
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } locale)
                return CodeOf(locale);
        return CodeOf("");
    }

    private static unsafe string FindOnWindows()
    {
        var name = stackalloc char[LongestLocaleName];
        return GetUserDefaultLocaleName(name, LongestLocaleName) > 0 ? new string(name) : "";
    }

    /// <summary>"ru" for "ru_RU.UTF-8" and "ru-RU"; English for "C" and the like.</summary>
    internal static string CodeOf(string locale)
    {
        var code = locale.Split('_', '-', '.', '@')[0].ToLowerInvariant();
        return code.Length == 2 ? code : "en";
    }
}
