using System.Text.RegularExpressions;

namespace Hexbanner.Studio;

/// <summary>
/// Reads the sprites of the user interface: files in recipes/interface/sprites contain sections "[bundle Name]" with lines "name
/// kind ...". The kinds are defined in SpriteKinds.cs. A bundle can have sections in several files.
/// </summary>
public static partial class SpriteFile
{
    public static ILookup<string, Sprite> Load() => RecipeFiles.Sections("interface/sprites")
        .SelectMany(bundle => Sprites(bundle.Name, bundle.Lines), (bundle, sprite) => (bundle.Name, Sprite: sprite))
        .ToLookup(s => s.Name, s => s.Sprite);

    /// <summary>"@" is replaced by the part of the bundle's name after the dash: the faction.</summary>
    private static IEnumerable<Sprite> Sprites(string bundle, List<RecipeLine> lines) =>
        lines.SelectMany(line => Read(line, bundle[(bundle.IndexOf('-') + 1)..]));

    /// <summary>Errors that are found while painting a sprite are also reported for this line.</summary>
    public static List<Sprite> Read(RecipeLine line, string faction = "") => line.Read(() =>
        Series(line.Text.Replace("@", faction)).SelectMany(SpriteKinds.Make)
            .Select(s => s with { Paint = canvas => line.Read(() => s.Paint(canvas), SpriteKinds.Syntax) })
            .ToList(), SpriteKinds.Syntax);

    /// <summary>
    /// "name_{a,b} kind {x,y}" is name_a with x and name_b with y. &amp; is the word of the first group of the name, % that of the last.
    /// A group in the rest belongs to the first group of the name that is as long.
    /// </summary>
    public static IEnumerable<string> Series(string line)
    {
        var space = line.IndexOf(' ');
        var groups = Group().Matches(line[..space]).Select(m => Words(m.Groups[1].Value)).ToList();
        if (groups.Count == 0)
            return [line];
        return Choices(groups).Select(choice => One(line[..space], line[space..], groups, choice));
    }

    private static string One(string name, string rest, List<string[]> groups, int[] choice)
    {
        var next = 0;
        name = Group().Replace(name, _ => groups[next][choice[next++]]);
        rest = Group().Replace(rest, m =>
        {
            var words = Words(m.Groups[1].Value);
            return words[choice[groups.FindIndex(g => g.Length == words.Length)]];
        });
        return name + rest.Replace("%", groups[^1][choice[^1]]).Replace("&", groups[0][choice[0]]);
    }

    private static IEnumerable<int[]> Choices(List<string[]> groups) =>
        groups.Aggregate<string[], IEnumerable<int[]>>([[]],
            (all, group) => all.SelectMany(c => Enumerable.Range(0, group.Length)
            .Select(i => (int[])[.. c, i])));

    private static string[] Words(string text)
    {
        var range = Range().Match(text);
        return range.Success
            ? [.. Enumerable.Range(int.Parse(range.Groups[1].Value), int.Parse(range.Groups[2].Value) - int.Parse(range.Groups[1].Value) + 1)
                .Select(i => i.ToString())]
            : text.Split(',');
    }

    [GeneratedRegex(@"\{([^}]*)\}")]
    private static partial Regex Group();

    [GeneratedRegex(@"^(\d+)\.\.(\d+)$")]
    private static partial Regex Range();
}
