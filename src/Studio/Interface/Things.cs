using System.Collections.Concurrent;

namespace Hexbanner.Studio;

/// <summary>
/// Drawings of single objects: coins, chests, resources, weapons. The name is that of the entry in the shape book, with colours
/// after a question mark: "sword?metal=gold". Entries of the kinds thing, weapon, shield and hat are available.
/// </summary>
public static class Things
{
    private static readonly string[] Kinds = ["thing", "weapon", "shield", "hat", "place"];
    private static readonly ConcurrentDictionary<string, Picture> Drawn = new();
    private static readonly ConcurrentDictionary<string, (float Tilt, SKRect Bounds)> Poses = new();

    public static bool Exists(string name) => Kinds.Any(kind => ShapeBook.All.Has(kind, name.Split('?')[0]));

    public static Picture Picture(string text) => Drawn.GetOrAdd(text, t =>
    {
        var words = t.Split('?');
        var kind = Kinds.FirstOrDefault(k => ShapeBook.All.Has(k, words[0])) ?? throw RecipeError.Unknown(
            "thing", words[0], Kinds.SelectMany(ShapeBook.All.Names));
        return ShapeBook.All.Picture(kind, words[0], new Recipe($"{words[0]} thing skin=bone {string.Join(' ', words.Skip(1))}"));
    });

    /// <summary>Scales the object to fit into a square; long weapons are drawn diagonally.</summary>
    public static void Draw(SKCanvas canvas, string name, float x, float y, float size)
    {
        var picture = Picture(name);
        var (tilt, bounds) = Poses.GetOrAdd(name, _ => Pose(picture));
        var outline = Math.Clamp(size * .045f, 1.6f, 3.4f);
        var scale = (size - 2 * outline - 1) / Math.Max(bounds.Width, bounds.Height);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        canvas.Translate(-bounds.MidX, -bounds.MidY);
        canvas.RotateDegrees(tilt);
        picture.Paint(canvas, outline / scale);
        canvas.Restore();
    }

    /// <summary>The part of the square that an object covers.</summary>
    public static SKSize SizeOf(string name, float size)
    {
        var bounds = Poses.GetOrAdd(name, _ => Pose(Picture(name))).Bounds;
        var scale = size / Math.Max(bounds.Width, bounds.Height);
        return new(bounds.Width * scale, bounds.Height * scale);
    }

    private static (float Tilt, SKRect Bounds) Pose(Picture picture)
    {
        var bounds = picture.Bounds(0);
        if (bounds.Height <= bounds.Width * 2.2f)
            return (0, bounds);
        var lying = new Picture();
        lying.Shapes.AddRange(picture.Shapes);
        lying.Change(SKMatrix.CreateRotationDegrees(45));
        return (45, lying.Bounds(0));
    }
}
