namespace Hexbanner;

/// <summary>Every visible text, by a key such as "Common.Days": the file, a point and the name in it.</summary>
public static partial class Localization
{
    public static LocalizationLanguage currentLocale
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public static IReadOnlyDictionary<LocalizationLanguage, LocalizationInfo> languages => throw new NotImplementedException();

    /// <summary>The text, or the key in red where there is none.</summary>
    public static string GetMessage(string key) => throw new NotImplementedException();

    public static string GetMessageFormat(string key, params object?[] arguments) => throw new NotImplementedException();

    public static bool TryGetMessage(string key, out string? message) => throw new NotImplementedException();

    public static bool TryGetInt(string key, out int value) => throw new NotImplementedException();

    public static bool TryGetFloat(string key, out float value) => throw new NotImplementedException();

    /// <summary>Whether the percent sign stands after the number ("{0}%") or before it ("%{0}").</summary>
    public static bool isRightPercentLanguage => throw new NotImplementedException();

    public static string? GetLanguageCode(LocalizationLanguage language) => throw new NotImplementedException();
    public static string GetSystemLanguageCode() => throw new NotImplementedException();
    public static LocalizationLanguage ResolveCode(string? code) => throw new NotImplementedException();
    public static string? GetLocaleCode(LocalizationLanguage language) => throw new NotImplementedException();
    public static string? GetLocaleName(LocalizationLanguage language) => throw new NotImplementedException();
    public static int CalculateLocaleFontSize(LocalizationLanguage language, int size) => throw new NotImplementedException();
    public static int CalculateLocaleWrap(LocalizationLanguage language, int wrap) => throw new NotImplementedException();
    public static string GetLocaleWrapChars(LocalizationLanguage language) => throw new NotImplementedException();

    /// <summary>Forgets the loaded texts; they load again when they are asked for.</summary>
    public static void Clear() => throw new NotImplementedException();
}

public sealed class LocalizationInfo;
