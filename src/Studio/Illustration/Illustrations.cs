namespace Hexbanner.Studio;

/// <summary>
/// The drawings of recipes/illustrations: title, comics, logo and the portraits of the characters. See docs/illustrations.md.
/// </summary>
public static class Illustrations
{
    private static readonly Dictionary<string, Section> Book = Load();

    public static IEnumerable<string> Pictures => Book.Values.Where(s => s.Kind == "picture").Select(s => s.Name);

    public static bool Has(string name) => Book.ContainsKey(name);

    public static Section Find(string name) => Book.GetValueOrDefault(name) ?? throw RecipeError.Unknown("drawing", name, Book.Keys);

    /// <summary>Paints a drawing with its origin at that of the canvas.</summary>
    public static void Paint(SKCanvas canvas, string name, string mood = "calm") =>
        new Painter(canvas, Light.Day(canvas), canvas.TotalMatrix.Size()).Paint(Find(name), new() { ["mood"] = mood });

    private static Dictionary<string, Section> Load()
    {
        Dictionary<string, Section> book = [];
        var files = Directory.GetFiles(Path.Combine(StudioPaths.Recipes, "illustrations"), "*.txt").Order(StringComparer.Ordinal);
        foreach (var section in files.SelectMany(file => RecipeFiles.Sections(RecipeFiles.Read(file))))
            if (!book.TryAdd(section.Name, section))
                throw new RecipeError($"\"{section.Name}\" is drawn twice") { Line = section.Lines.FirstOrDefault() };
        return book;
    }
}
