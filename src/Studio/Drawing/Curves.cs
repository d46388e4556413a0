using System.Globalization;

namespace Hexbanner.Studio;

/// <summary>A control point of a curve; at a corner the curve isn't smooth.</summary>
public readonly record struct Knot(SKPoint At, bool Corner);

/// <summary>Builds paths from short lists of points, the basis of all drawings.</summary>
public static class Curves
{
    private const float Roundness = .37f;

    /// <summary>Parses "x,y x,y* ...": an asterisk marks a corner.</summary>
    public static List<Knot> Knots(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => new Knot(Point(word.TrimEnd('*')), word.EndsWith('*')))];

    public static SKPoint Point(string text)
    {
        var comma = text.IndexOf(',');
        return new SKPoint(Number(text[..comma]), Number(text[(comma + 1)..]));
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>A smooth closed shape or open line through the points.</summary>
    public static SKPath Blob(IReadOnlyList<Knot> knots, bool closed = true)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(knots[0].At);
        for (var i = 0; i < (closed ? knots.Count : knots.Count - 1); i++)
            Segment(path, knots, i, closed);
        if (closed)
            path.Close();
        return path.Detach();
    }

    public static SKPath Blob(string points, bool closed = true) => Blob(Knots(points), closed);

    private static void Segment(SKPathBuilder path, IReadOnlyList<Knot> k, int i, bool closed)
    {
        var n = k.Count;
        Knot a = k[i], b = k[(i + 1) % n];
        var before = closed || i > 0 ? k[(i - 1 + n) % n].At : a.At;
        var after = closed || i < n - 2 ? k[(i + 2) % n].At : b.At;
        var reach = (b.At - a.At).Length * Roundness;
        path.CubicTo(
            a.Corner ? a.At : a.At + Direction(before, b.At).Times(reach),
            b.Corner ? b.At : b.At - Direction(a.At, after).Times(reach),
            b.At);
    }

    /// <summary>A line with varying width: limbs, horns, tails, necks.</summary>
    public static SKPath Tube(IReadOnlyList<Knot> knots, float start, float middle, float end)
    {
        using var line = Blob(knots, closed: false);
        using var measure = new SKPathMeasure(line);
        var steps = Math.Max(8, (int)(measure.Length / 4));
        var left = new SKPoint[steps + 1];
        var right = new SKPoint[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var t = i / (float)steps;
            measure.GetPositionAndTangent(measure.Length * t, out var at, out var along);
            var half = (t < .5f ? start + (middle - start) * t * 2 : middle + (end - middle) * (t * 2 - 1)) / 2;
            left[i] = new SKPoint(at.X - along.Y * half, at.Y + along.X * half);
            right[i] = new SKPoint(at.X + along.Y * half, at.Y - along.X * half);
        }
        return Skin(left, right, start, end);
    }

    private static SKPath Skin(SKPoint[] left, SKPoint[] right, float start, float end)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(left[0]);
        foreach (var p in left.Skip(1))
            path.LineTo(p);
        Cap(path, end, right[^1]);
        foreach (var p in right.Reverse().Skip(1))
            path.LineTo(p);
        Cap(path, start, left[0]);
        path.Close();
        return path.Detach();
    }

    private static void Cap(SKPathBuilder path, float width, SKPoint to)
    {
        if (width > 1.5f)
            path.ArcTo(new SKPoint(width / 2, width / 2), 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, to);
        else
            path.LineTo(to);
    }

    public static SKPath Oval(float x, float y, float rx, float ry) =>
        Build(path => path.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry)));

    public static SKPath Box(float x, float y, float width, float height, float radius = 0) =>
        Build(path => path.AddRoundRect(new SKRect(x, y, x + width, y + height), radius, radius));

    public static SKPath Ring(float x, float y, float outer, float inner) => Build(path =>
    {
        path.FillType = SKPathFillType.EvenOdd;
        path.AddCircle(x, y, outer);
        path.AddCircle(x, y, inner);
    });

    public static SKPath Build(Action<SKPathBuilder> draw)
    {
        using var path = new SKPathBuilder();
        draw(path);
        return path.Detach();
    }

    public static SKPath Moved(this SKPath path, float x, float y) => path.Changed(SKMatrix.CreateTranslation(x, y));

    public static SKPath Changed(this SKPath path, SKMatrix by)
    {
        var copy = new SKPath(path);
        copy.Transform(in by);
        return copy;
    }

    private static SKPoint Direction(SKPoint from, SKPoint to)
    {
        var d = to - from;
        return d.Length < 1e-3f ? default : d.Times(1 / d.Length);
    }
}
