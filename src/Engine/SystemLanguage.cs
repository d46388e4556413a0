using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// Reads the language and country of the user from the system. The class library can't provide them, because the program uses the
/// invariant culture.
/// </summary>
internal static partial class SystemLanguage
{
    private const int LongestLocaleName = 85;

    [LibraryImport("kernel32.dll")]
    private static unsafe partial int GetUserDefaultLocaleName(char* name, int length);

    public static string Find() => CodeOf(FindLocale());

    public static string FindCountry() => CountryOf(FindLocale());

    private static string FindLocale()
    {
        if (OperatingSystem.IsWindows())
            return FindOnWindows();
        foreach (var variable in new[] { "LC_ALL", "LC_MESSAGES", "LANG" })
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } locale)
                return locale;
        return "";
    }

    private static unsafe string FindOnWindows()
    {
        var name = stackalloc char[LongestLocaleName];
        return GetUserDefaultLocaleName(name, LongestLocaleName) > 0 ? new string(name) : "";
    }

    /// <summary>"ru" for "ru_RU.UTF-8" and "ru-RU"; English for "C" and similar.</summary>
    internal static string CodeOf(string locale)
    {
        var code = locale.Split('_', '-', '.', '@')[0].ToLowerInvariant();
        return code.Length == 2 ? code : "en";
    }

    /// <summary>"RU" for "ru_RU.UTF-8" and "ru-RU"; empty for "C" and similar.</summary>
    internal static string CountryOf(string locale) =>
        locale.Split('.', '@')[0].Split('_', '-') is [_, .., { Length: 2 } country] ? country.ToUpperInvariant() : "";
}
