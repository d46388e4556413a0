/*
 * Checks the lookup of texts, the choice of language, and the wrapping and plural forms that
 * depend on that language. UseContent writes small JSON files into the save folder and points
 * ContentFolders.all there; tests that don't call it run on the usual folders. Localization is
 * static, so setting currentLocale changes what later calls to QvText and Utilities return.
 * Dispose puts the usual folders back for the tests that follow.
 */
namespace Hexbanner.Tests;

public class LocalizationTests : GameTest
{
    /// <summary>
    /// Taken in a field initializer, which runs before the constructors and before a test can swap
    /// the folders.
    /// </summary>
    private readonly IReadOnlyList<string> usualFolders = ContentFolders.all;

    /// <summary>Three small languages in a content folder of the test's own.</summary>
    private void UseContent(bool fallbackOnMissing = false)
    {
        // With two dollar signs single braces are plain text and double ones insert a value. The
        // flag is spelled out because C# would write True or False with a capital, which is not
        // JSON. The replacement makes [hero] stand for the text of P.Hero in the current language.
        Write("Configuration/QvLocalizationConfiguration", $$"""
            {
              "defaultLanguage": "English",
              "fallbackOnMissing": {{(fallbackOnMissing ? "true" : "false")}},
              "locales": [
                { "code": "en", "language": "English", "title": "English" },
                { "code": "ru", "language": "Russian", "title": "Русский", "fontSizeFactor": 1.5, "wrapFactor": 0.5 },
                { "code": "cn", "language": "ChineseSimplified", "title": "中文", "wrapChars": "，" },
                { "code": "tr", "language": "Turkish", "title": "Türkçe", "fontSizeFactor": 0 }
              ],
              "replacements": [{ "template": "[hero]", "value": "P.Hero", "isLocalized": true }]
            }
            """);
        // English alone has all the texts. Russian gets just the hero's name, so that other keys
        // are absent there and the fallback can be tested.
        Write("Localization/en/P", """
            {
              "Hero": "Mira",
              "Greeting": "Hail, [hero]!", // a comment
              "A": { "B": "x", "C": 2, "D": 0.5 },
              "Count": "{0} of {1}"
            }
            """);
        Write("Localization/ru/P", """{ "Hero": "Мира" }""");
        ContentFolders.all = [App.saveFolder];
    }

    private static void Write(string path, string text)
    {
        var file = Path.Combine(App.saveFolder, path + ".json");
        // The path contains folders that may not exist yet, and WriteAllText doesn't create them.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public override void Dispose()
    {
        // ContentFolders.all is static and would otherwise still point to this test's folder in
        // the next one.
        ContentFolders.all = usualFolders;
        base.Dispose();
    }

    [Fact]
    public void TextsAndNumbersAreFoundByTheirFullName()
    {
        UseContent();
        Assert.Equal("Hail, Mira!", Localization.GetMessage("P.Greeting"));
        Assert.Equal("2 of 3", Localization.GetMessageFormat("P.Count", 2, 3));
        // Thousands are set apart by a gap in numbers that are inserted into a text.
        Assert.Equal("2 of 12 500", Localization.GetMessageFormat("P.Count", 2, 12500));
        Assert.Equal("x", Localization.GetMessage("P.A.B"));
        Assert.True(Localization.TryGetInt("P.A.C", out var whole));
        Assert.True(Localization.TryGetFloat("P.A.D", out var part));
        // Reading 0.5 as an int succeeds and cuts it to 0; it doesn't count as absent.
        Assert.True(Localization.TryGetInt("P.A.D", out var cut));
        Assert.Equal((2, 0.5f, 0), (whole, part, cut));
        // A number is not a text: GetMessage returns the key in red, just as for a key that
        // doesn't exist.
        Assert.Equal("<color=red>P.A.C</color>", Localization.GetMessage("P.A.C"));
        Assert.Equal("<color=red>Nothing.There</color>", Localization.GetMessage("Nothing.There"));
        Assert.Equal("<color=red>Nothing.Else</color>", Localization.GetMessage("Nothing.Else"));
        // Both unknown keys belong to the file Nothing, yet its absence is logged once, so the
        // failed load is remembered.
        Assert.Equal(["Asset Localization/en/Nothing not found"], log);
    }

    [Fact]
    public void TheDevicesLanguageCountsUntilThePlayerChooses()
    {
        // The code uk is not among the four locales but leads to Russian. A language taken from
        // the device is not written to the preferences.
        App.systemLanguage = "uk";
        UseContent();
        Assert.Equal(LocalizationLanguage.Russian, Localization.currentLocale);
        Assert.False(Preferences.Has("Language"));

        Localization.currentLocale = LocalizationLanguage.English;
        // The reset makes sure that English now comes from the saved preference and not from what
        // was still in memory.
        World.Reset();
        Assert.Equal("en", Preferences.GetString("Language"));
        Assert.Equal("Mira", Localization.GetMessage("P.Hero"));

        // Setting Unknown deletes the saved choice and returns to the device's language.
        Localization.currentLocale = LocalizationLanguage.Unknown;
        Assert.Equal("Мира", Localization.GetMessage("P.Hero"));
        Assert.False(Preferences.Has("Language"));

        // A language without a locale gives the default, English, and not the device's Russian.
        Localization.currentLocale = LocalizationLanguage.Dutch;
        Assert.Equal(LocalizationLanguage.English, Localization.currentLocale);
    }

    [Theory]
    [InlineData(false, "<color=red>P.A.B</color>")]
    [InlineData(true, "x")]
    public void MissingTextsCanComeFromTheDefaultLanguage(bool fallbackOnMissing, string text)
    {
        UseContent(fallbackOnMissing);
        Localization.currentLocale = LocalizationLanguage.Russian;
        Assert.Equal(text, Localization.GetMessage("P.A.B"));
        // TryGetMessage reports a failure even when the fallback is on; GetMessage is what turns
        // to the default language.
        Assert.False(Localization.TryGetMessage("P.A.B", out _));
    }

    [Fact]
    public void LanguagesStretchFontsAndLines()
    {
        UseContent();
        // 15 times 1.5 is 22.5 and comes out as 22. For Turkish the factor 0 leaves the size as it
        // is.
        Assert.Equal(22, Localization.CalculateLocaleFontSize(LocalizationLanguage.Russian, 15));
        Assert.Equal(15, Localization.CalculateLocaleFontSize(LocalizationLanguage.Turkish, 15));
        // Half of 1 must not become a wrap length of 0.
        Assert.Equal(1, Localization.CalculateLocaleWrap(LocalizationLanguage.Russian, 1));
        Assert.Equal("cn", Localization.GetLanguageCode(LocalizationLanguage.ChineseSimplified));
        Assert.Null(Localization.GetLanguageCode(LocalizationLanguage.Unknown));
        Assert.Null(Localization.GetLanguageCode(LocalizationLanguage.FrenchCanadian));
        Assert.True(Localization.isRightPercentLanguage);
        // Turkish writes the percent sign in front of the number.
        Localization.currentLocale = LocalizationLanguage.Turkish;
        Assert.Equal("%100", Utilities.ChanceToString(1));
    }

    /// <summary>
    /// The limit counts characters, and a break takes the place of the spaces around it. A word
    /// longer than the limit stands uncut on its own line, and existing breaks keep their
    /// indentation. Some neighbours stay together: the groups of 10 000, a dash and the word before
    /// it, a cross and its number. A short word or number moves down to the next word even where it
    /// would fit, as in "aaa a bbb" with limit 6, unless that costs another line, as in the last
    /// case.
    /// </summary>
    [Theory]
    [InlineData("aaa bbb ccc", 7, "aaa bbb\nccc")]
    [InlineData("  aaa  bbb ccc ", 8, "aaa  bbb\nccc")]
    [InlineData("abcdefghijkl", 5, "abcdefghijkl")]
    [InlineData("aa abcdefghijkl bb", 5, "aa\nabcdefghijkl\nbb")]
    [InlineData("aaa bbb — ccc", 8, "aaa\nbbb —\nccc")]
    [InlineData("aaa\n  bbb ccc", 9, "aaa\n  bbb ccc")]
    [InlineData("aaa 10 000 b", 8, "aaa\n10 000 b")]
    [InlineData("aaa a bbb", 6, "aaa\na bbb")]
    [InlineData("aaa 2\u00A0h 15\u00A0min", 12, "aaa\n2\u00A0h 15\u00A0min")]
    [InlineData("aaa 1 bbb", 6, "aaa\n1 bbb")]
    [InlineData("aaa 1,5 bbb", 8, "aaa\n1,5 bbb")]
    [InlineData("aaa bbb × 10", 9, "aaa bbb\n× 10")]
    [InlineData("aaaa bbb 1.", 8, "aaaa\nbbb 1.")]
    [InlineData("aaa a bbb ccc", 7, "aaa a\nbbb ccc")] // would need a third line
    public void LinesBreakBetweenWords(string text, int limit, string wrapped) =>
        Assert.Equal(wrapped, QvText.Wrap(text, limit));

    [Fact]
    public void TagsDoNotCountForTheLengthOfLines()
    {
        // Without its tags the text has five characters, so it fits into 5 but not into 4.
        Assert.Equal("<b>ab</b> cd", QvText.WrapRich("<b>ab</b> cd", 5));
        Assert.Equal("<b>ab</b>\ncd", QvText.WrapRich("<b>ab</b> cd", 4));
        // The space inside the colour tag is no place for a break.
        Assert.Equal("<color=red x>ab</color>\n<i>cd</i> e\nfg",
            QvText.WrapRich("<color=red x>ab</color> <i>cd</i> e fg", 4));
        UseContent();
        World.Reset();
        Localization.currentLocale = LocalizationLanguage.ChineseSimplified;
        // The text has no spaces. It can break after the comma because the wrapChars of this
        // locale list it, and the comma stays on the upper line.
        Assert.Equal("一二，\n三四", QvText.Wrap("一二，三四", 4));
    }

    [Fact]
    public void PluralFormsFollowTheNumber()
    {
        Localization.currentLocale = LocalizationLanguage.Russian;
        static string Three(int n) => QvText.Decline(n, "1", "2", "5");
        Assert.Equal(["1", "1", "1"], new[] { 1, 21, 101 }.Select(Three));
        // The last digit decides and the sign doesn't matter: 104 and -2 take the second form.
        // Numbers ending in 11 to 14 are the exception, so 112 takes the third form and not that
        // of 2.
        Assert.Equal(["2", "2", "2", "2"], new[] { 2, 4, 104, -2 }.Select(Three));
        Assert.Equal(["5", "5", "5", "5", "5", "5"], new[] { 0, 5, 11, 14, 25, 112 }.Select(Three));
        static string Five(int n) => QvText.Decline(n, "1", "-", "5", "21", "2");
        // With five forms the fourth serves larger numbers that end in 1, such as 31, and the
        // fifth serves 2 and 22.
        Assert.Equal(["1", "21", "2", "2", "5", "5"], new[] { 1, 31, 2, 22, 11, 5 }.Select(Five));
        static string Part(float n) => QvText.Decline(n, "1", "2", "5");
        // A number with a fraction takes the second form, even 1.5; whole floats follow the rule
        // for integers.
        Assert.Equal(["2", "1", "1", "2", "5", "5", "5"], new[] { 1.5f, 1, 21, 3, 10, 11, 111 }.Select(Part));
    }

    /// <summary>
    /// The same number can need different forms: 21 is plural in English and singular in Russian.
    /// The gap in 1 001 belongs to the number; if the last group were read alone, it would count as
    /// 1 and give "star".
    /// </summary>
    [Theory]
    [InlineData("en", "1 [round|rounds], 2 [round|rounds], 21 [round|rounds]", "1 round, 2 rounds, 21 rounds")]
    [InlineData("en", "1 001 [star|stars]", "1 001 stars")]
    [InlineData("ru", "21 [ход|хода|ходов], 2-4 [ход|хода|ходов], 12 [ход|хода|ходов]", "21 ход, 2-4 хода, 12 ходов")]
    public void ATextChoosesAmongItsForms(string language, string text, string expected)
    {
        Localization.currentLocale = Localization.ResolveCode(language);
        Assert.Equal(expected, QvText.Agree(text));
    }
}
