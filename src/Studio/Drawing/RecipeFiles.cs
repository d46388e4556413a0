namespace Hexbanner.Studio;

/// <summary>The text files beside the program. Empty lines and lines that begin with # do not count.</summary>
public static class RecipeFiles
{
    static string Folder => Places.Recipes;

    public static IEnumerable<string> Lines(string file) =>
        File.ReadLines(Path.Combine(Folder, file)).Select(l => l.Trim()).Where(l => l.Length > 0 && l[0] != '#');

    public static List<Recipe> Recipes(string file) => [.. Lines(file).Select(l => new Recipe(l))];

    /// <summary>The files' sections: "[kind name name ...]" and the lines below it, once for each name.</summary>
    public static List<(string Kind, string Name, List<string> Lines)> Sections(string file)
    {
        List<(string, string, List<string>)> sections = [];
        List<string> body = [];
        foreach (var line in Lines(file))
        {
            if (line[0] != '[') { body.Add(line); continue; }
            body = [];
            var words = line.Trim('[', ']').Split(' ');
            sections.AddRange(words.Skip(1).Select(name => (words[0], name, body)));
        }
        return sections;
    }
}
