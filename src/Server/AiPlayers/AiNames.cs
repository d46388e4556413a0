using System.Text.RegularExpressions;

namespace Hexbanner.Server;

/// <summary>
/// The names of AI players and their clans in all languages. The database contains the English ones, and replies are translated
/// before they are sent.
/// </summary>
internal sealed partial class AiNames
{
    public const string English = "en";

    /// <summary>The translations of all English names, by language.</summary>
    private readonly Dictionary<string, Dictionary<string, string>> languages = [];

    public AiNames(Rules rules)
    {
        var russian = languages["ru"] = [];
        foreach (var (english, translation) in Combine(rules, English).Zip(Combine(rules, "ru")))
            russian[AiPlayers.NamePrefix + english] = "[ИИ] " + translation;
        foreach (var clan in rules["clans"].Array("clans")!)
            russian[clan.Object("name").String(English)!] = clan.Object("name").String("ru")!;
    }

    /// <summary>All combinations of first and second names, in English if there are none in this language.</summary>
    public static List<string> Combine(Rules rules, string language)
    {
        var (first, second) = (rules["rivals"].Object("firstNames"), rules["rivals"].Object("secondNames"));
        return first.Array(language) is { } own
            ? [.. from one in own from other in second.Array(language)! select $"{one} {other}"]
            : Combine(rules, English);
    }

    /// <summary>A name in all languages; only the name itself if it is a player's.</summary>
    public IEnumerable<string> FindAll(string name) =>
        languages.Values.Select(names => names.GetValueOrDefault(name, name)).Prepend(name).Distinct();

    /// <summary>
    /// Translates all names in a reply, and those of players also within longer texts. Objects with names are copied, because they
    /// can be shared.
    /// </summary>
    public JValue? Translate(JValue? value, string language) =>
        languages.TryGetValue(language, out var names) ? Translate(value, names) : value;

    private static JValue? Translate(JValue? value, Dictionary<string, string> names)
    {
        switch (value)
        {
            case JString text:
                var translated = Translate(text.ToString(), names);
                return translated == text.ToString() ? text : translated;
            case JArray list:
                var items = list.Select(item => Translate(item, names)).ToJArray();
                return items.SequenceEqual(list) ? list : items;
            case JObject map:
                JObject? copy = null;
                foreach (var (key, item) in map)
                    if (Translate(item, names) is var changed && changed != item)
                        (copy ??= new JObject().AppendExtra(map)!)[key] = changed;
                return copy ?? map;
            default:
                return value;
        }
    }

    private static string Translate(string text, Dictionary<string, string> names) => names.TryGetValue(text, out var name)
        ? name
        : PlayerName().Replace(text, found => names.GetValueOrDefault(found.Value, found.Value));

    [GeneratedRegex(@"\[AI\] \w+ \w+")]
    private static partial Regex PlayerName();
}
