using System.Collections.Concurrent;

namespace Hexbanner.Studio;

/// <summary>
/// Own drawings of single things: coins, chests, resources, weapons. A thing is named like its entry in the book, with colours after
/// a question mark: "sword?metal=gold". Entries of the kinds thing, weapon, shield and hat can be shown.
/// </summary>
public static class Things
{
    static readonly string[] Kinds = ["thing", "weapon", "shield", "hat", "place"];
    static readonly ConcurrentDictionary<string, Picture> Drawn = new();

    public static bool Exists(string name) => Kinds.Any(kind => ShapeBook.All.Has(kind, name.Split('?')[0]));

    public static Picture Picture(string text) => Drawn.GetOrAdd(text, t =>
    {
        var words = t.Split('?');
        var kind = Kinds.FirstOrDefault(k => ShapeBook.All.Has(k, words[0])) ?? throw new KeyNotFoundException($"nobody has drawn {words[0]}");
        return ShapeBook.All.Picture(kind, words[0], new Recipe($"{words[0]} thing skin=bone {string.Join(' ', words.Skip(1))}"));
    });

    /// <summary>Fits the thing into a square; long weapons lie across it.</summary>
    public static void Draw(SKCanvas canvas, string name, float x, float y, float size)
    {
        var picture = Picture(name);
        var bounds = picture.Bounds(0);
        var tilt = bounds.Height > bounds.Width * 2.2f ? 45 : 0;
        var length = tilt > 0 ? Math.Max(bounds.Height * .76f, 1) : Math.Max(bounds.Width, bounds.Height);
        var scale = (size - global::Hexbanner.Studio.Picture.Outline * 1.6f) / length;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(tilt);
        canvas.Scale(scale);
        canvas.Translate(-bounds.MidX, -bounds.MidY);
        picture.Paint(canvas, Math.Clamp(size * .045f, 1.6f, 3.4f) / scale);
        canvas.Restore();
    }
}
