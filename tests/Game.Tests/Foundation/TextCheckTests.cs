/*
 * Tests the checks that guard the game's texts. CompiledKeys collects the keys used in an
 * assembly, and FindMissing and FindUnused compare them with a table of texts. Compare sets a
 * translation against its source, while FindFormsWithoutNumber and TextFaults look at the wording
 * itself. The findings are plain sentences, so changing a message breaks these tests.
 */
namespace Hexbanner.Tests;

public class TextCheckTests : GameTest
{
    /// <summary>
    /// The values matter less than their marks and keys: P.Short asks for {1} alone, P.Family.One
    /// can be reached just through a composed key, and nothing refers to P.Unused.
    /// </summary>
    private static readonly Dictionary<string, string> texts = new()
    {
        ["P.Fine"] = "{0} of {1}",
        ["P.Short"] = "{1}",
        ["P.Family.One"] = "one",
        ["P.Unused"] = "#turns# <b>turns</b>",
    };

    /// <summary>Never called: the check reads the text keys from its compiled code.</summary>
    private static string Code(int x) => x == 0
        ? Localization.GetMessageFormat(x > 0 ? "P.Fine" : "P.Short", x, x)
        : Localization.GetMessage("P.Missing") + Localization.GetMessage($"P.Family.{x}")
            + Localization.GetMessageFormat("Other.Missing", Localization.GetMessage("P.Fine"), x, x);

    [Fact]
    public void TextKeysAndArgumentsAreFoundInCompiledCode()
    {
        // The whole test assembly is searched, and other tests name keys too, so the result is cut
        // down to the method Code.
        var found = TextCheck.CompiledKeys(texts, typeof(TextCheckTests).Assembly)
            .FindAll(text => text.method == "TextCheckTests.Code");
        // Stands for the full names that a composed key can take. The code itself yields just the
        // beginning, P.Family.
        HashSet<string> named = ["P.Family.One", "P.Family.Two"];
        // Each entry is a key with its number of arguments, which stays empty for GetMessage. Both
        // branches of the inner choice are found, and P.Fine appears twice because it is used with
        // arguments and without.
        Assert.Equal("Other.Missing 3, P.Family. , P.Fine , P.Fine 2, P.Missing , P.Short 2",
            string.Join(", ", found.Select(text => $"{text.text} {text.arguments}").Order(StringComparer.Ordinal)));
        Assert.Equal(
            ["\"P.Missing\" is missing (TextCheckTests.Code)", "\"Other.Missing\" is missing (TextCheckTests.Code)",
                "\"P.Family.Two\" is missing"],
            TextCheck.FindMissing(texts, found, named));
        // P.Family.One counts as used because it is among the names.
        Assert.Equal(["\"P.Unused\" is not used"], TextCheck.FindUnused(texts, found, named));
    }

    [Fact]
    public void ATextMustNotAskForMoreThanTheCodeGives() => Assert.Equal(
        ["\"P.Fine\" asks for 2 arguments, but Code gives 1"],
        TextCheck.FindMissing(new() { ["P.Fine"] = texts["P.Fine"] }, [new("P.Fine", "Code", 1)], []));

    [Fact]
    public void TranslationsKeepKeysAndMarks()
    {
        // The marks may change their order, so P.Fine passes, but not their numbers, so P.Short
        // fails. Tags count as marks too.
        var translated = new Dictionary<string, string>
        {
            ["P.Fine"] = "из {1}: {0}",
            ["P.Short"] = "{0}",
            ["P.Family.One"] = "<i>один</i>",
            ["P.New"] = "",
        };
        Assert.Equal(
            ["ru: \"P.Unused\" is missing", "ru: \"P.New\" stands only here",
                "ru: \"P.Short\" has other marks ({0}) than en ({1})",
                "ru: \"P.Family.One\" has other marks (</i> <i>) than en ()"],
            TextCheck.Compare(texts, translated, "ru"));
    }

    /// <summary>
    /// The number must stand directly before the forms: in P.Lost another word comes between. A
    /// mark like #x# counts as a number, and a text without any number is let through.
    /// </summary>
    [Fact]
    public void PluralFormsFollowTheirNumber() => Assert.Equal(
        ["en: \"P.Lost\" has plural forms without a number before them"],
        TextCheck.FindFormsWithoutNumber(
            new() { ["P.Lost"] = "{0} blessing [point|points]", ["P.Counted"] = "{0} [turn|turns], #x# [time|times]", ["P.Word"] = "[stone|stones]" }, "en"));

    /// <summary>
    /// An empty fault means that the text must pass. Those texts gather near misses: hyphens in a
    /// date or a compound, a minus sign, three dots, and a doubled word that is correct Russian.
    /// The others hold one fault each.
    /// </summary>
    [Theory]
    [InlineData("en", "{0} – three, 2–4 turns, 1/2, −{0}%, dragon-fire, ... “{0} [star|stars]” (×{1}), 2026-01-02", "")]
    [InlineData("en", "chest (x{0})", "has a letter x for a cross (×)")]
    [InlineData("en", "levels #min#-#max#", "has a hyphen for the dash (–) of a range")]
    [InlineData("en", "speed: -{0}", "has a hyphen for a minus sign (−)")]
    [InlineData("en", "Dear bards…", "has an ellipsis in one character, not three dots")]
    [InlineData("en", "Your game went on on another device.", "repeats a word")]
    [InlineData("ru", "Ещё 15 мин, 3 мага, 4 моста, уровень 5, {0}-й уровень, Инфернал × 21. Вот так так!", "")]
    [InlineData("ru", "м", "has minutes that read as metres")]
    [InlineData("ru", "Через 2ч 15м", "has minutes that read as metres")]
    [InlineData("ru", "Призывает: 21 Инфернал", "has a number before a name, which it would have to decline")]
    [InlineData("ru", "Существа до #level# уровня", "has a level whose number needs an ending, or a place after its noun")]
    public void FaultsOfLanguageAndTypographyAreFound(string language, string text, string fault) =>
        Assert.Equal(fault, string.Join(", ", TextFaults.Find(text, language)));
}
