/*
 * Settles which languages the game has and which one is in use. The first access to languages runs
 * ReadLanguages, which fills the table from the configuration and lets a handler change it. The
 * first access to currentLocale resolves the stored code and hands it to Choose, which falls back
 * on the device's language and points the text data at the right folder. This state is static and
 * lasts until World.onReset calls ResetLanguage, after which the next access builds it anew.
 */
namespace Hexbanner;

/// <summary>The languages just read. A handler may still change them.</summary>
public sealed class LoadLocalesEventArgs(
    Dictionary<LocalizationLanguage, LocalizationInfo> locales, List<LocalizationReplacement> replacements,
    LocalizationLanguage defaultLanguage) : EventArgs
{
    /// <summary>
    /// The table and the list of replacements are the live ones, not copies, so a handler's changes
    /// to them take effect directly.
    /// </summary>
    public Dictionary<LocalizationLanguage, LocalizationInfo> locales { get; } = locales;
    public List<LocalizationReplacement> replacements { get; } = replacements;
    /// <summary>
    /// Read back once the handler returns. Unknown leaves the default as it was.
    /// </summary>
    public LocalizationLanguage defaultLanguage { get; set; } = defaultLanguage;
}

public static partial class Localization
{
    private const string Preference = "Language";

    /// <summary>
    /// The index of a code is the number of its language in LocalizationLanguage, as
    /// GetLanguageCode and FindLanguage cast between the two. Inserting or moving an entry on one
    /// side alone would give other languages the wrong codes.
    /// </summary>
    private static readonly string[] languageCodes =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he",
        "hu", "is", "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv",
        "th", "tr", "uk", "vi", "cn", "tw",
    ];

    private static readonly List<LocalizationReplacement> replacements = [];
    /// <summary>
    /// Null until the languages are read, and again after a reset.
    /// </summary>
    private static Dictionary<LocalizationLanguage, LocalizationInfo>? table;
    private static LocalizationLanguage s_defaultLanguage = LocalizationLanguage.English;
    /// <summary>
    /// Unknown means that no language is settled yet, which makes PrepareLanguage choose one.
    /// </summary>
    private static LocalizationLanguage current = LocalizationLanguage.Unknown;
    private static GameLocalizationConfiguration? configuration;

    /// <summary>Called once, when the languages are read.</summary>
    internal static Action<LoadLocalesEventArgs>? _loadLanguages;

    /// <summary>
    /// The chosen language, at first that of the device. Setting <see cref="LocalizationLanguage.Unknown"/>
    /// forgets the choice.
    /// </summary>
    public static LocalizationLanguage currentLocale
    {
        get
        {
            PrepareLanguage();
            return current;
        }
        set => Choose(value);
    }

    public static IReadOnlyDictionary<LocalizationLanguage, LocalizationInfo> languages => table ?? ReadLanguages();

    /// <summary>
    /// Kept once it is loaded. A null result isn't remembered, so the next access tries again.
    /// </summary>
    public static LocalizationConfiguration? currentConfig => configuration != null
        ? configuration
        : configuration = Resources.Load<GameLocalizationConfiguration>("Configuration/QvLocalizationConfiguration");

    /// <summary>Whether the percent sign stands after the number ("{0}%") or before it ("%{0}").</summary>
    public static bool isRightPercentLanguage => currentLocale != LocalizationLanguage.Turkish;

    /// <summary>
    /// Also knows languages into which the game isn't translated, unlike GetLocaleCode, which asks
    /// the table. A number beyond the list gives null.
    /// </summary>
    public static string? GetLanguageCode(LocalizationLanguage language) =>
        language >= 0 && (int)language < languageCodes.Length ? languageCodes[(int)language] : null;

    /// <summary>
    /// Skips the table and the mapping in GetSystemLanguage: "uk" stays "uk" here, though the game
    /// would then choose Russian.
    /// </summary>
    public static string GetSystemLanguageCode() => GetLanguageCode(FindLanguage(App.systemLanguage)) ?? "en";

    /// <summary>The configured language with this code.</summary>
    public static LocalizationLanguage ResolveCode(string? code)
    {
        if (!string.IsNullOrEmpty(code))
            foreach (var (language, info) in languages)
                if (info.code == code)
                    return language;
        return LocalizationLanguage.Unknown;
    }

    public static string? GetLocaleCode(LocalizationLanguage language) => languages.GetValueOrDefault(language)?.code;

    public static string? GetLocaleName(LocalizationLanguage language) => languages.GetValueOrDefault(language)?.title;

    public static Font? GetLocaleFallbackFont(LocalizationLanguage language) =>
        languages.GetValueOrDefault(language)?.fallbackFont;

    public static int CalculateLocaleFontSize(LocalizationLanguage language, int size) =>
        Scale(size, languages.GetValueOrDefault(language)?.fontSizeFactor);

    /// <summary>
    /// The lower bound matters for short wraps: 1 with a factor of 0.25 would round to 0. A factor
    /// of 1, one that isn't positive, or a language outside the table leaves the wrap as it is.
    /// </summary>
    public static int CalculateLocaleWrap(LocalizationLanguage language, int wrap) =>
        languages.GetValueOrDefault(language)?.wrapFactor is > 0 and not 1 and var factor
            ? Math.Max(1, Scale(wrap, factor))
            : wrap;

    public static string GetLocaleWrapChars(LocalizationLanguage language) =>
        languages.GetValueOrDefault(language)?.wrapChars ?? "";

    /// <summary>The language of a two-letter code, whether the game is translated into it or not.</summary>
    internal static LocalizationLanguage FindLanguage(string code) =>
        Array.IndexOf(languageCodes, code) is >= 0 and var index
            ? (LocalizationLanguage)index
            : LocalizationLanguage.Unknown;

    /// <summary>
    /// Halves round to the even number: 30 × 0.75 = 22.5 gives 22, while 10 × 0.75 = 7.5 gives 8. A
    /// null factor, from a language outside the table, changes nothing.
    /// </summary>
    private static int Scale(int value, float? factor) =>
        factor is > 0 and not 1 ? (int)MathF.Round(value * factor.Value) : value;

    /// <summary>
    /// Has to run before a text is looked up, because the data has no folder until Choose sets it.
    /// A stored code that is absent or no longer in the table resolves to Unknown, and the device
    /// decides.
    /// </summary>
    private static void PrepareLanguage()
    {
        if (current == LocalizationLanguage.Unknown)
            Choose(ResolveCode(QvPlayerPrefs.current.GetString(Preference)));
    }

    private static void Choose(LocalizationLanguage wanted)
    {
        // Remembered because wanted is overwritten next. The device's language isn't stored as a
        // choice, so the game can follow when the device changes.
        var followsDevice = wanted == LocalizationLanguage.Unknown;
        if (followsDevice)
        {
            wanted = GetSystemLanguage();
            StoreChoice(null);
        }
        // With English as the default and no French in the table, a wish for French ends as
        // English. First finds an entry because ReadLanguages never leaves the table empty.
        if (!languages.ContainsKey(wanted))
            wanted = languages.ContainsKey(s_defaultLanguage) ? s_defaultLanguage : languages.Keys.First();
        // Going on would unload texts that are still right.
        if (wanted == current)
            return;
        current = wanted;
        data.Use(languages[wanted].code);
        // Merely unloads the texts. The fallback keeps the folder that ReadLanguages gave it.
        fallbackData?.Clear();
        if (!followsDevice)
            StoreChoice(languages[wanted].code);
    }

    /// <summary>
    /// Null removes the stored choice. Without one to remove, it returns early and spares a
    /// needless save.
    /// </summary>
    private static void StoreChoice(string? code)
    {
        var preferences = QvPlayerPrefs.current;
        if (code is null && !preferences.HasKey(Preference))
            return;
        if (code is null)
            preferences.DeleteKey(Preference);
        else
            preferences.SetString(Preference, code);
        preferences.Save();
    }

    /// <summary>
    /// The configuration answers first, as a subclass may override its method. Without a
    /// configuration, or if it answers Unknown, the device's code decides.
    /// </summary>
    private static LocalizationLanguage GetSystemLanguage()
    {
        var language = currentConfig?.GetSystemLanguage() ?? LocalizationLanguage.Unknown;
        if (language == LocalizationLanguage.Unknown)
            language = FindLanguage(App.systemLanguage);
        // Concerns the device's language alone. Ukrainian or Belarusian as a stored or set choice
        // reaches Choose unchanged.
        return language is LocalizationLanguage.Ukrainian or LocalizationLanguage.Belarusian
            ? LocalizationLanguage.Russian
            : language;
    }

    private static Dictionary<LocalizationLanguage, LocalizationInfo> ReadLanguages()
    {
        World.onReset += ResetLanguage;
        // Assigned before the handler is asked, so that a handler which uses languages gets the
        // table as it stands and doesn't start a second read.
        table = [];
        if (currentConfig is { } config)
        {
            if (config.defaultLanguage != LocalizationLanguage.Unknown)
                s_defaultLanguage = config.defaultLanguage;
            fallbackData = config.fallbackOnMissing ? new LocaleData() : null;
            replacements.AddRange(config.replacements ?? []);
            // If two entries have the same language, the later one wins.
            foreach (var info in config.locales ?? [])
                if (info is not null)
                    table[info.language] = info;
        }
        // Comes after the configuration, so that the handler can override it, and before the steps
        // below, which depend on the table and the default language that it may change.
        AskHandler(table);
        if (table.Count == 0)
            table[LocalizationLanguage.English] = new() { code = "en", language = LocalizationLanguage.English, title = "English" };
        if (table.TryGetValue(s_defaultLanguage, out var fallback))
            fallbackData?.Use(fallback.code);
        return table;
    }

    private static void AskHandler(Dictionary<LocalizationLanguage, LocalizationInfo> locales)
    {
        if (_loadLanguages is not { } handler)
            return;
        // Cleared before the call, so that reading the languages again after a reset doesn't ask
        // the same handler twice.
        _loadLanguages = null;
        var arguments = new LoadLocalesEventArgs(locales, replacements, s_defaultLanguage);
        handler(arguments);
        if (arguments.defaultLanguage != LocalizationLanguage.Unknown)
            s_defaultLanguage = arguments.defaultLanguage;
    }

    /// <summary>
    /// The stored choice is left alone, so the next access to currentLocale finds it again.
    /// </summary>
    private static void ResetLanguage()
    {
        table = null;
        configuration = null;
        // ReadLanguages appends to this list, so entries left here would stand in it twice.
        replacements.Clear();
        s_defaultLanguage = LocalizationLanguage.English;
        current = LocalizationLanguage.Unknown;
        fallbackData = null;
        data.Clear();
    }
}
