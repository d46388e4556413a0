using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Hexbanner.Studio;

/// <summary>Monochrome icons of the package game-icons (CC BY 3.0, listed in the credits), painted in the game's style.</summary>
public static partial class Glyphs
{
    private const float Grid = 512;

    private static readonly Lazy<JsonElement> Icons = new(() =>
        JsonDocument.Parse(File.ReadAllBytes(Packages.File("@iconify-json/game-icons/icons.json"))).RootElement.GetProperty(
            "icons"));

    private static readonly ConcurrentDictionary<string, SKPath> Paths = new();

    /// <summary>All icons whose name contains a word.</summary>
    public static List<string> Find(string word) =>
        [.. Icons.Value.EnumerateObject().Select(i => i.Name).Where(i => i.Contains(word)).Order(StringComparer.Ordinal)];

    /// <summary>Suggestions for an unknown name: icons that share a word or its beginning.</summary>
    private static IEnumerable<string> FindSimilar(string name) =>
        name.Split('-').Where(word => word.Length > 2).SelectMany(word => Find(word[..Math.Min(word.Length, 5)]))
            .Distinct().Take(40)
            .Append("any icon of game-icons (\"show WORD\" draws those with a word in their names)");

    private static SKPath Load(string name) => Paths.GetOrAdd(name, n =>
    {
        if (!Icons.Value.TryGetProperty(n, out var icon))
            throw RecipeError.Unknown("icon", n, FindSimilar(n));
        using var all = new SKPathBuilder();
        foreach (Match match in PathData().Matches(icon.GetProperty("body").GetString()!))
            all.AddPath(SKPath.ParseSvgPathData(match.Groups[1].Value), SKPathAddMode.Append);
        return all.Detach();
    });

    public static SKPath Outline(string name, float x, float y, float size, bool mirrored = false)
    {
        var k = size / Grid;
        return Load(name).Changed(
            SKMatrix.CreateTranslation(x, y).PreConcat(SKMatrix.CreateScale(mirrored ? -k : k, k))
            .PreConcat(SKMatrix.CreateTranslation(-Grid / 2, -Grid / 2)));
    }

    /// <summary>Draws the icon with outline, gradient and a highlight on its upper edge.</summary>
    public static void Draw(SKCanvas canvas, string name, float x, float y, float size, SKColor colour, bool mirrored = false)
    {
        using var path = Outline(name, x, y, size, mirrored);
        using var ink = Shading.Stroke(Colours.Ink, Math.Max(2, size * .075f));
        ink.Style = SKPaintStyle.StrokeAndFill;
        using (var lower = path.Moved(0, size * .02f))
            canvas.DrawPath(lower, ink);
        using var fill = Brush.Vertical(path.TightBounds, colour.Lit(.75f), colour.Lit(.2f), colour.Dim(.18f));
        canvas.DrawPath(path, fill);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        using var edge = Brush.Plain(SKColors.White.Fade(.85f));
        Shading.Uncovered(canvas, path, -size * .012f, size * .03f, edge);
        canvas.Restore();
    }

    [GeneratedRegex("d=\"([^\"]+)\"")]
    private static partial Regex PathData();
}
