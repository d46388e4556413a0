using System.Globalization;

namespace Hexbanner.Studio;

/// <summary>
/// Shapes written as text, found by kind and name. One line is one shape:
/// <code>
/// blob  colour[:surface] x,y x,y* ...          closed curve, * is a corner
/// tube  colour[:surface] start,end[,middle] x,y ...   line with a body
/// oval  colour[:surface] x,y rx,ry
/// box   colour[:surface] x,y width,height radius
/// ring  colour[:surface] x,y outer,inner
/// line  colour width x,y ...
/// use   kind name [x,y [angle [scale]]]        another entry of the book
/// </code>
/// Before the shape may stand "?key" (only if the recipe has the key), "?!key" (only if not), "x4 dx,dy" (four times, each moved
/// on) or "o5 x,y" (five times around that point). "$chest" stands for points that follow the build of the figure.
/// </summary>
public sealed class ShapeBook
{
    private const string Syntax = "blob colour[:surface] x,y x,y* ..., tube colour start,end[,middle] x,y ..., oval colour x,y rx,ry, " +
        "box colour x,y width,height [radius], ring colour x,y outer,inner, line colour width x,y ..., use kind name [x,y [angle [scale]]]";

    private static readonly string[] Surfaces =
        ["metal", "metal+mail", "mail", "scale", "fur", "feather", "wood", "plank", "rock", "glow", "flat", "soft"];

    private readonly Dictionary<string, Section> entries = [];

    public ShapeBook(IEnumerable<Section> sections)
    {
        foreach (var section in sections)
            if (!entries.TryAdd($"{section.Kind} {section.Name}", section))
                throw new RecipeError($"[{section.Kind} {section.Name}] is drawn twice") { Line = section.Lines.FirstOrDefault() };
    }

    /// <summary>All shapes that can be referenced in recipes.</summary>
    public static ShapeBook All { get; } = new(
        new[]
        {
            "figures/hats.txt", "figures/heads.txt", "figures/bodies.txt", "figures/weapons.txt",
            "figures/beasts.txt", "interface/things", "scenery/places.txt"
        }
            .SelectMany(RecipeFiles.Sections));

    public bool Has(string kind, string? name) => name != null && entries.ContainsKey(kind + " " + name);

    /// <summary>All names of a kind, such as hats or heads.</summary>
    public IEnumerable<string> Names(string kind) => entries.Values.Where(e => e.Kind == kind).Select(e => e.Name);

    public IEnumerable<Section> Entries => entries.Values;

    public List<RecipeLine> Entry(string kind, string name) =>
        entries.TryGetValue(kind + " " + name, out var entry)
            ? entry.Lines
            : throw RecipeError.Unknown(kind, name, Names(kind));

    public void Draw(Picture picture, string kind, string name, Recipe recipe)
    {
        foreach (var line in Entry(kind, name).Where(l => !IsAnchor(l)))
            DrawLine(picture, line, recipe);
    }

    /// <summary>Lines that define the position of the face on a head; see Faces.</summary>
    public static bool IsAnchor(RecipeLine line) =>
        line.Text.Split(' ', 2)[0] is "eyes" or "lamps" or "eye" or "eyeball" or "mouth";

    public Picture Picture(string kind, string name, Recipe recipe)
    {
        var picture = new Picture();
        Draw(picture, kind, name, recipe);
        return picture;
    }

    public void DrawLine(Picture picture, RecipeLine line, Recipe recipe) =>
        line.Read(() => Draw(picture, new Queue<string>(line.Words), recipe), Syntax);

    private void Draw(Picture picture, Queue<string> words, Recipe recipe)
    {
        if (!Wanted(words, recipe))
            return;
        var copies = Copies(words).ToList();
        var shapes = Shapes(words, recipe);
        foreach (var copy in copies)
            picture.Shapes.AddRange(copy.IsIdentity ? shapes : shapes.Select(s => s.Changed(copy)));
    }

    private static bool Wanted(Queue<string> words, Recipe recipe)
    {
        if (words.Peek()[0] != '?')
            return true;
        var condition = words.Dequeue()[1..];
        return condition[0] == '!' ? !recipe.Has(condition[1..]) : recipe.Has(condition);
    }

    private static IEnumerable<SKMatrix> Copies(Queue<string> words)
    {
        var first = words.Peek();
        if (first.Length < 2 || !char.IsDigit(first[1]))
            return [SKMatrix.Identity];
        var count = int.Parse(words.Dequeue()[1..]);
        var at = Curves.Point(words.Dequeue());
        return Enumerable.Range(0, count).Select(i => first[0] == 'x'
            ? SKMatrix.CreateTranslation(at.X * i, at.Y * i)
            : SKMatrix.CreateRotationDegrees(360f * i / count, at.X, at.Y));
    }

    private List<Shape> Shapes(Queue<string> words, Recipe recipe)
    {
        var kind = words.Dequeue();
        if (kind == "use")
            return Used(words, recipe);
        var (colour, surface) = Paint(words.Dequeue(), recipe);
        return kind == "line"
            ? [new Shape(Stroke(words, recipe, out var width), colour, "", width)]
            : [new Shape(Path(kind, words, recipe), colour, surface)];
    }

    private List<Shape> Used(Queue<string> words, Recipe recipe)
    {
        var (kind, name) = (words.Dequeue(), words.Dequeue());
        var picture = Picture(kind, name, recipe);
        if (kind == "part")
            picture.Join(name);
        if (words.Count == 0)
            return picture.Shapes;
        var at = Curves.Point(words.Dequeue());
        var angle = words.Count > 0 ? Curves.Number(words.Dequeue()) : 0;
        var scale = words.Count > 0 ? Curves.Number(words.Dequeue()) : 1;
        picture.Change(
            SKMatrix.CreateTranslation(at.X, at.Y).PreConcat(SKMatrix.CreateRotationDegrees(angle))
            .PreConcat(SKMatrix.CreateScale(scale, scale)));
        return picture.Shapes;
    }

    /// <summary>A generic colour such as "rock" can be replaced by the recipe, for example with wood.</summary>
    private static (SKColor Colour, string Surface) Paint(string text, Recipe recipe)
    {
        var colon = text.IndexOf(':');
        if (colon < 0)
            return (recipe.Colour(text), "");
        var surface = text[(colon + 1)..];
        if (!Surfaces.Contains(surface))
            throw RecipeError.Unknown("surface", surface, Surfaces);
        return (recipe.Colour(text[..colon]), surface == "rock" ? recipe["mat"] ?? surface : surface);
    }

    private SKPath Path(string kind, Queue<string> words, Recipe recipe)
    {
        if (kind is not ("blob" or "tube" or "oval" or "ring" or "box"))
            throw new RecipeError($"no shape \"{kind}\"; allowed: {Syntax}");
        if (kind == "blob")
            return Curves.Blob(Points(words, recipe));
        var a = Numbers(words.Dequeue());
        if (kind == "tube")
            return Curves.Tube(Points(words, recipe), a[0], a.Length > 2 ? a[2] : (a[0] + a[1]) / 2, a[1]);
        var b = Numbers(words.Dequeue());
        return kind switch
        {
            "oval" => Curves.Oval(a[0], a[1], b[0], b[1]),
            "ring" => Curves.Ring(a[0], a[1], b[0], b[1]),
            _ => Curves.Box(a[0], a[1], b[0], b[1], words.Count > 0 ? Curves.Number(words.Dequeue()) : 0),
        };
    }

    private SKPath Stroke(Queue<string> words, Recipe recipe, out float width)
    {
        width = Curves.Number(words.Dequeue());
        return Curves.Blob(Points(words, recipe), closed: false);
    }

    private List<Knot> Points(Queue<string> words, Recipe recipe)
    {
        if (words.Peek()[0] != '$')
            return Curves.Knots(string.Join(' ', words));
        var name = words.Dequeue()[1..] + " ";
        return Curves.Knots(
            Entry("points", recipe["build"] ?? "man").First(l => l.Text.StartsWith(name, StringComparison.Ordinal)).Text[name.Length..]);
    }

    private static float[] Numbers(string text) => [.. text.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
}
