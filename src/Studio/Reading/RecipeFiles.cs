namespace Hexbanner.Studio;

/// <summary>The text files in the folder "recipes". Empty lines and lines that begin with # are ignored.</summary>
public static class RecipeFiles
{
    /// <param name="path">A file, or a folder whose files are read one after the other.</param>
    public static IEnumerable<RecipeLine> Lines(string path)
    {
        var full = Path.Combine(StudioPaths.Recipes, path);
        return Directory.Exists(full)
            ? Directory.GetFiles(full, "*.txt").Order(StringComparer.Ordinal).SelectMany(Read)
            : Read(full);
    }

    public static IEnumerable<RecipeLine> Read(string path) => File.ReadLines(path)
        .Select((text, i) => new RecipeLine(path, i + 1, text.Trim())).Where(l => l.Text.Length > 0 && l.Text[0] != '#');

    public static List<Recipe> Recipes(string file) => [.. Lines(file).Select(l => new Recipe(l))];

    /// <summary>The sections of a file: "[kind name name ...]" with the following lines, once for each name.</summary>
    public static List<Section> Sections(string file) => Sections(Lines(file));

    public static List<Section> Sections(IEnumerable<RecipeLine> lines)
    {
        List<Section> sections = [];
        List<RecipeLine>? body = null;
        foreach (var line in lines)
        {
            if (line.Text[0] == '[')
            {
                body = [];
                var words = line.Text.Trim('[', ']').Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words.Length < 2)
                    throw new RecipeError("a section has a kind and a name: [hat crown]") { Line = line };
                sections.AddRange(words.Skip(1).Select(name => new Section(words[0], name, body)));
            }
            else if (body is null)
                throw new RecipeError("a section must come first: [hat crown]") { Line = line };
            else
                body.Add(line);
        }
        return sections;
    }
}

public sealed record Section(string Kind, string Name, List<RecipeLine> Lines);
