namespace Hexbanner;

/// <summary>A language into which the game is translated.</summary>
public sealed class LocalizationInfo
{
    /// <summary>The name of the folder with its texts, which is also stored as the player's choice.</summary>
    public string code = "";

    public LocalizationLanguage language;

    /// <summary>Its own name for itself.</summary>
    public string title = "";

    public Texture? sprite;
    public string? macOSLocales;
    public string? iOSLocales;
    public Font? fallbackFont;

    /// <summary>A factor for the maximal length of lines.</summary>
    public float wrapFactor = 1;

    public float fontSizeFactor = 1;

    /// <summary>Characters after which a line may break, besides spaces.</summary>
    public string? wrapChars;
}

/// <summary>A placeholder that is replaced in all texts.</summary>
public sealed class LocalizationReplacement
{
    public string template = "";
    public string value = "";

    /// <summary>The value is the key of a text.</summary>
    public bool isLocalized;
}

/// <summary>Names text files that are read beside those of the language.</summary>
public interface ILocalizationConfigurationExtra
{
    void FillExtraFiles(List<string> files);
}

/// <summary>Which languages there are.</summary>
public class LocalizationConfiguration : EngineObject
{
    public LocalizationLanguage defaultLanguage = LocalizationLanguage.Unknown;
    public LocalizationInfo?[]? locales;
    public LocalizationReplacement[]? replacements;

    /// <summary>A text that a language lacks is shown in the default one.</summary>
    public bool fallbackOnMissing;

    public static ILocalizationConfigurationExtra? extra { get; private set; }

    public static void SetExtra(ILocalizationConfigurationExtra? value) => extra = value;

    /// <summary>The language of the device.</summary>
    public virtual LocalizationLanguage GetSystemLanguage() => Localization.FindLanguage(App.systemLanguage);
}

public sealed class GameLocalizationConfiguration : LocalizationConfiguration
{
    static GameLocalizationConfiguration() => Resources.AddReader(
        [".json"], static (_, bytes) => Read(JValue.FromJson(Utilities.UTF8Encoding.GetString(bytes))));

    private static GameLocalizationConfiguration Read(JValue? json) => new()
    {
        defaultLanguage = Language(json, "defaultLanguage"),
        fallbackOnMissing = json.Bool("fallbackOnMissing"),
        locales = json.Array("locales")?.Select(ReadInfo).ToArray(),
        replacements = json.Array("replacements")?.Select(ReadReplacement).ToArray(),
    };

    private static LocalizationInfo ReadInfo(JValue? json) => new()
    {
        code = json.String("code") ?? "",
        language = Language(json, "language"),
        title = json.String("title") ?? "",
        fallbackFont = json.String("fallbackFont") is { } font ? Resources.Load<Font>(font) : null,
        wrapFactor = json.Float("wrapFactor", 1),
        fontSizeFactor = json.Float("fontSizeFactor", 1),
        wrapChars = json.String("wrapChars"),
    };

    private static LocalizationReplacement ReadReplacement(JValue? json) => new()
    {
        template = json.String("template") ?? "",
        value = json.String("value") ?? "",
        isLocalized = json.Bool("isLocalized"),
    };

    private static LocalizationLanguage Language(JValue? json, string key) =>
        json.String(key) is { } name ? Enum.Parse<LocalizationLanguage>(name) : LocalizationLanguage.Unknown;
}

/// <summary>The game has no extra text files.</summary>
public sealed class ConfigurationExtra : ILocalizationConfigurationExtra
{
    public static void Initialize() => LocalizationConfiguration.SetExtra(new ConfigurationExtra());

    public void FillExtraFiles(List<string> files) { }
}
