/*
 * Reports mismatches between the text files and the code as readable messages, through FindErrors
 * for what is wrong and FindUnused for what seems superfluous. Both read the English files as the
 * reference, then gather the keys in use from two sources: strings in the compiled assembly
 * (CompiledKeys) and the results of methods marked with TextKeysAttribute (NamedKeys). The
 * comparisons themselves take dictionaries and lists, so they can run on made-up data without
 * files. Much of the work is lazy and goes on while the caller enumerates; during the pass over
 * shown texts, the game's current language is switched.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>
/// Compares the text files of all languages with each other and with the code: keys that are missing or that
/// nobody uses, and texts that don't take the arguments and marks which they are given. It also reads the texts for
/// <see cref="TextFaults"/>.
/// </summary>
public static partial class TextCheck
{
    private const string Fallback = "en";

    /// <summary>
    /// A capital starts the first word and a point follows it. Nothing needs to stand after the
    /// point, so "Leagues." passes as the start of a key that is completed at run time.
    /// </summary>
    [GeneratedRegex(@"^[A-Z]\w*\.[\w.]*$")]
    private static partial Regex Key();

    /// <summary>A list of plural forms that no number precedes directly, so that <see cref="QvText.Agree"/> can't choose one.</summary>
    [GeneratedRegex(@"(?<!^|[}#\d] )\[[^\]|]+\|")]
    private static partial Regex FormsWithoutNumber();

    /// <summary>Placeholders and tags that a translation must keep, such as "{0}" and "#turns#".</summary>
    [GeneratedRegex(@"\{\w+\}|#\w+#|</?\w+(=[^>]*)?>")]
    private static partial Regex Mark();

    /// <summary>
    /// Asks for no closing brace, so that "{0:N0}" counts as well as "{0}".
    /// </summary>
    [GeneratedRegex(@"\{(\d+)")]
    private static partial Regex Argument();

    /// <summary>
    /// The English texts and the keys in use are gathered on the call, the translations as the
    /// result is enumerated. English is left out of Compare, being the reference, but takes part in
    /// the checks that look at one text at a time.
    /// </summary>
    [Check("texts")]
    internal static IEnumerable<string> FindErrors()
    {
        var texts = Read(Fallback);
        return Localization.languages.Values.Select(language => language.code).Where(code => code != Fallback)
            .SelectMany(code => Compare(texts, Read(code), code))
            .Concat(Localization.languages.Values.SelectMany(language => FindFormsWithoutNumber(Read(language.code), language.code)))
            .Concat(Localization.languages.Values.SelectMany(language => FindFaults(Read(language.code), language.code)))
            .Concat(FindShownFaults())
            .Concat(FindMissing(texts, CompiledKeys(texts), NamedKeys()));
    }

    public static IEnumerable<string> FindUnused()
    {
        var texts = Read(Fallback);
        return FindUnused(texts, CompiledKeys(texts), NamedKeys());
    }

    /// <summary>
    /// Merges the files of a language into one dictionary, with the file name as the prefix of its
    /// entries, so that keys from the code can be looked up directly. Numbers in the files are read
    /// too but not returned, so no check sees them.
    /// </summary>
    private static Dictionary<string, string> Read(string code)
    {
        var texts = new LocaleDataResources();
        foreach (var path in ContentFolders.PathsIn("Localization/" + code, [".json"]))
            texts.Read(Resources.Load<string>(path)!, Path.GetFileName(path));
        return texts.strings;
    }

    internal static IEnumerable<string> Compare(
        Dictionary<string, string> texts, Dictionary<string, string> translated, string code)
    {
        foreach (var key in texts.Keys.Except(translated.Keys))
            yield return $"{code}: \"{key}\" is missing";
        foreach (var key in translated.Keys.Except(texts.Keys))
            yield return $"{code}: \"{key}\" stands only here";
        // Keys that the translation lacks were reported above and are passed over here. "{0} of
        // {1}" and "{1}: {0}" agree, because Marks sorts what it finds.
        foreach (var (key, text) in texts)
            if (translated.TryGetValue(key, out var translation) && !Marks(text).SequenceEqual(Marks(translation)))
                yield return $"{code}: \"{key}\" has other marks ({string.Join(" ", Marks(translation))}) than {Fallback} ({string.Join(" ", Marks(text))})";
    }

    /// <summary>
    /// Works on texts whose placeholders are still in place: "{0} [star|stars]" passes, "Many
    /// [star|stars]" is reported. A list at the very start of a text passes too.
    /// </summary>
    internal static IEnumerable<string> FindFormsWithoutNumber(Dictionary<string, string> texts, string code) =>
        texts.Where(text => FormsWithoutNumber().IsMatch(text.Value)).Select(text => $"{code}: \"{text.Key}\" has plural forms without a number before them");

    internal static IEnumerable<string> FindFaults(Dictionary<string, string> texts, string code) =>
        from text in texts
        from fault in TextFaults.Find(text.Value, code)
        select $"{code}: \"{text.Key}\" {fault}";

    /// <summary>Some faults only arise when the game puts names and numbers into a text.</summary>
    private static IEnumerable<string> FindShownFaults()
    {
        // Reading the property also settles a language if none was chosen yet, so there is a real
        // one to return to.
        var chosen = Localization.currentLocale;
        // The finally block also runs when the caller stops early and disposes the enumerator.
        // Until then the language stays switched between two results.
        try
        {
            foreach (var (language, info) in Localization.languages)
            {
                // Must precede Call, since the marked methods build their texts in the current
                // language.
                Localization.currentLocale = language;
                foreach (var text in Call<ShownTextsAttribute>())
                    foreach (var fault in TextFaults.Find(text, info.code))
                        yield return $"{info.code}: \"{text}\" {fault}";
            }
        }
        finally
        {
            Localization.currentLocale = chosen;
        }
    }

    /// <summary>
    /// Sorted and without repeats, so that a translation may move a mark or use it twice: "{1},
    /// {0}, {1}" gives "{0}" and "{1}". Ordinal order keeps the result independent of the culture.
    /// </summary>
    private static IEnumerable<string> Marks(string text) =>
        Mark().Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal);

    internal static IEnumerable<string> FindMissing(
        Dictionary<string, string> texts, List<CompiledText> compiled, HashSet<string> named)
    {
        // A text with "{0} of {2}" needs 3 arguments, so a method that gives 2 is reported. Where
        // the count is null, the comparison is false and nothing is reported.
        foreach (var found in compiled)
            if (!texts.TryGetValue(found.text, out var text))
            {
                if (!IsStartOfKey(found.text, texts))
                    yield return $"\"{found.text}\" is missing ({found.method})";
            }
            else if (ArgumentsOf(text) > found.arguments)
                yield return $"\"{found.text}\" asks for {ArgumentsOf(text)} arguments, but {found.method} gives {found.arguments}";
        // Named keys are complete already, so the mere start of a key counts as missing here.
        foreach (var key in named.Except(texts.Keys))
            yield return $"\"{key}\" is missing";
    }

    internal static IEnumerable<string> FindUnused(
        Dictionary<string, string> texts, List<CompiledText> compiled, HashSet<string> named)
    {
        var used = compiled.Select(found => found.text).Concat(named).ToHashSet();
        // Strings that are no key themselves are taken for starts of keys and cover whatever
        // begins with them. A full key covers itself alone: using an existing "Common.Day" doesn't
        // hide an unused "Common.Days".
        var parts = used.Where(text => !texts.ContainsKey(text)).ToList();
        return texts.Keys
            .Where(key => !used.Contains(key) && !parts.Exists(part => key.StartsWith(part, StringComparison.Ordinal)))
            .Select(key => $"\"{key}\" is not used");
    }

    /// <summary>Keys like "Leagues.Gold.Title" are put together at run time.</summary>
    private static bool IsStartOfKey(string text, Dictionary<string, string> texts) =>
        texts.Keys.Any(key => key.StartsWith(text, StringComparison.Ordinal));

    internal static List<CompiledText> CompiledKeys(Dictionary<string, string> texts, Assembly? assembly = null)
    {
        assembly ??= typeof(TextCheck).Assembly;
        // Most text files are named after the class that shows their texts. The file of a new popup may not exist yet.
        var files = texts.Keys.Select(key => key.Split('.')[0]).Concat(assembly.GetTypes().Select(type => type.Name)).ToHashSet();
        // The shape of a key proves little, as "Readme.txt" has it too. So a string also needs
        // isAskedFor, a known argument count, or a first part that names a text file or a type.
        return
        [
            .. CompiledTexts.In(assembly).Where(found => Key().IsMatch(found.text)
                && (found.isAskedFor || found.arguments is not null || files.Contains(found.text.Split('.')[0]))),
        ];
    }

    /// <summary>
    /// The highest index plus one, which is what string.Format needs, and not the number of
    /// placeholders: "{1}" alone gives 2. A text without placeholders gives 0.
    /// </summary>
    private static int ArgumentsOf(string text) =>
        Argument().Matches(text).Select(match => int.Parse(match.Groups[1].ValueSpan) + 1).DefaultIfEmpty().Max();

    /// <summary>
    /// Marked methods must be static, take no parameters and return an IEnumerable&lt;string&gt;,
    /// or CreateDelegate in Call throws.
    /// </summary>
    private static HashSet<string> NamedKeys() => [.. Call<TextKeysAttribute>()];

    /// <summary>What the methods with this attribute return.</summary>
    private static IEnumerable<string> Call<T>() where T : Attribute =>
        AttributedMethods.Find<T>(typeof(TextCheck).Assembly).SelectMany(found => found.Method.CreateDelegate<Func<IEnumerable<string>>>()());
}
