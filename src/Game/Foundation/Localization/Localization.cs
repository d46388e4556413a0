using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Hexbanner;

/// <summary>Finds the texts that players read by their keys, such as "Common.Days" for the entry "Days" of Common.json.</summary>
public static partial class Localization
{
    /// <summary>Precedes the key of a missing text.</summary>
    internal const string MissingMark = "<color=red>";

    private static readonly LocaleData data = new();

    // Only where the configuration wants missing texts in the default language.
    private static LocaleData? fallbackData;

    /// <summary>The text, or the key in red if it is missing.</summary>
    public static string GetMessage(string key)
    {
        if (TryGetMessage(key, out var message))
            return message;
        if (currentLocale != s_defaultLanguage && fallbackData is not null && Find(fallbackData, key, out message))
            return message;
        return MissingMark + key + "</color>";
    }

    public static string GetMessageFormat(string key, object? argument) => GetMessageFormat(key, [argument]);

    /// <summary>
    /// The text with its arguments in place. Whole numbers are grouped by thousands, and counted nouns such as
    /// "{0} [star|stars]" get the form for their number.
    /// </summary>
    public static string GetMessageFormat(string key, params object?[] arguments) => QvText.Agree(
        string.Format(CultureInfo.CurrentCulture, GetMessage(key), Array.ConvertAll(arguments, GroupThousands)));

    private static object? GroupThousands(object? argument) => argument is int number ? Tables.FormatAmount(number) : argument;

    /// <summary>The text in the current language alone.</summary>
    public static bool TryGetMessage(string key, [NotNullWhen(true)] out string? message)
    {
        PrepareLanguage();
        return Find(data, key, out message);
    }

    /// <summary>A number from the text files, such as the width of a label.</summary>
    public static bool TryGetInt(string key, out int value)
    {
        PrepareLanguage();
        return data.TryGetInt(key, out value);
    }

    public static bool TryGetFloat(string key, out float value)
    {
        PrepareLanguage();
        return data.TryGetFloat(key, out value);
    }

    /// <summary>Unloads all texts. They are loaded again on demand.</summary>
    public static void Clear()
    {
        data.Clear();
        fallbackData?.Clear();
    }

    private static bool Find(LocaleData from, string key, [NotNullWhen(true)] out string? message)
    {
        if (!from.TryGetString(key, out message))
            return false;
        message = Replace(message);
        return true;
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        replacements.Where(replacement => replacement.isLocalized).Select(replacement => replacement.value);

    private static string Replace(string message)
    {
        foreach (var replacement in replacements)
            if (message.Contains(replacement.template, StringComparison.Ordinal))
                message = message.Replace(
                    replacement.template, replacement.isLocalized ? GetMessage(replacement.value) : replacement.value,
                    StringComparison.Ordinal);
        return message;
    }
}
