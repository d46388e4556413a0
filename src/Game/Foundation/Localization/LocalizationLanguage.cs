namespace Hexbanner;

public enum LocalizationLanguage
{
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English, Estonian,
    Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean,
    Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish,
    Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified, ChineseTraditional,

    /// <summary>No language is chosen.</summary>
    Unknown,

    /// <summary>The languages from here on are no system languages.</summary>
    ExtraLanguagesStart = 1000,
    FrenchCanadian = 1001,
}
