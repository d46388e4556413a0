using System.Reflection;
using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>
/// Compares the text files of all languages with each other and with the code: keys that are missing or that
/// nobody uses, and texts that don't take the arguments and marks which they are given.
/// </summary>
internal static partial class TextCheck
{
    private const string Fallback = "en";

    [GeneratedRegex(@"^[A-Z]\w*\.[\w.]*$")]
    private static partial Regex Key();

    /// <summary>What a translation must keep: "{0}", "#turns#" and tags.</summary>
    [GeneratedRegex(@"\{\d+\}|#\w+#|</?\w+(=[^>]*)?>")]
    private static partial Regex Mark();

    [GeneratedRegex(@"\{(\d+)")]
    private static partial Regex Argument();

    public static IEnumerable<string> Run()
    {
        var languages = Localization.languages.Values.ToDictionary(language => language.code, language => Read(language.code));
        var texts = languages[Fallback];
        return languages.Where(language => language.Key != Fallback)
            .SelectMany(language => Compare(texts, language.Value, language.Key))
            .Concat(CompareWithCode(texts, [.. CompiledTexts.In(typeof(TextCheck).Assembly)], NamedKeys()));
    }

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
        foreach (var (key, text) in texts)
            if (translated.TryGetValue(key, out var translation) && !Marks(text).SequenceEqual(Marks(translation)))
                yield return $"{code}: \"{key}\" has other marks ({string.Join(" ", Marks(translation))}) than {Fallback} ({string.Join(" ", Marks(text))})";
    }

    private static IEnumerable<string> Marks(string text) =>
        Mark().Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal);

    internal static IEnumerable<string> CompareWithCode(
        Dictionary<string, string> texts, List<CompiledText> compiled, HashSet<string> named)
    {
        var files = texts.Keys.Select(key => key.Split('.')[0]).ToHashSet();
        compiled.RemoveAll(found => !Key().IsMatch(found.text)
            || !(found.isAskedFor || found.arguments is not null || files.Contains(found.text.Split('.')[0])));
        // The first part of a key that is put together at run time.
        var parts = compiled.Select(found => found.text).Where(text => !texts.ContainsKey(text)).ToHashSet();

        foreach (var found in compiled)
            if (texts.TryGetValue(found.text, out var text) && found.arguments is { } count && ArgumentsOf(text) > count)
                yield return $"\"{found.text}\" asks for {ArgumentsOf(text)} arguments, but {found.method} gives {count}";
        foreach (var part in parts)
            if (!texts.Keys.Any(key => key.StartsWith(part, StringComparison.Ordinal)))
                yield return $"\"{part}\" is missing ({compiled.Find(found => found.text == part).method})";
        foreach (var key in named.Except(texts.Keys))
            yield return $"\"{key}\" is missing";

        var used = compiled.Select(found => found.text).Concat(named).ToHashSet();
        foreach (var key in texts.Keys)
            if (!used.Contains(key) && !parts.Any(part => key.StartsWith(part, StringComparison.Ordinal)))
                yield return $"\"{key}\" is not used";
    }

    private static int ArgumentsOf(string text) =>
        Argument().Matches(text).Select(match => int.Parse(match.Groups[1].ValueSpan) + 1).DefaultIfEmpty().Max();

    private static HashSet<string> NamedKeys()
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        return
        [
            .. from type in typeof(TextCheck).Assembly.GetTypes()
               from method in type.GetMethods(anyStatic)
               where method.IsDefined(typeof(TextKeysAttribute))
               from key in method.CreateDelegate<Func<IEnumerable<string>>>()()
               select key,
        ];
    }
}
