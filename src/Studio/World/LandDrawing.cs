namespace Hexbanner.Studio.World;

/// <summary>Helpers for drawing land: random numbers, noise, outlines from points.</summary>
internal static class LandDrawing
{
    public static float Around(this Random random, float reach) => random.Between(-reach, reach);

    /// <summary>A random number generator seeded by a position, so that changes elsewhere don't affect it.</summary>
    public static Random RandomAt(SKPoint at) => new((int)(Hash((int)at.X, (int)at.Y) * int.MaxValue));

    /// <summary>Smooth noise from -1 to 1, with about one maximum per unit.</summary>
    public static float Noise(float x, float y)
    {
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        float u = Ease(x - left), v = Ease(y - top);
        float Row(int row) => float.Lerp(Hash(left, row), Hash(left + 1, row), u);
        return float.Lerp(Row(top), Row(top + 1), v) * 2 - 1;
    }

    public static float Ease(float t) => t <= 0 ? 0 : t >= 1 ? 1 : t * t * (3 - 2 * t);

    private static float Hash(int x, int y)
    {
        var h = (uint)(x * 374761393 + y * 668265263);
        h = (h ^ (h >> 13)) * 1274126177;
        return ((h ^ (h >> 16)) & 0xFFFFFF) / 16777217f;
    }

    public static SKPoint Plus(this SKPoint p, float x, float y) => new(p.X + x, p.Y + y);

    /// <summary>Evenly spaced points along a path, including both ends.</summary>
    public static SKPoint[] Walk(this SKPath path, float step)
    {
        using var measure = new SKPathMeasure(path);
        var count = Math.Max(1, (int)MathF.Round(measure.Length / step));
        return [.. Enumerable.Range(0, count + 1).Select(i => measure.GetPosition(measure.Length * i / count))];
    }

    /// <summary>Moves each point by noise, for a hand-drawn look.</summary>
    public static SKPoint[] Rough(this IEnumerable<SKPoint> points, float by, float wave = 26) =>
        [.. points.Select(p => p.Plus(Noise(p.X / wave, p.Y / wave + 40) * by, Noise(p.X / wave + 90, p.Y / wave) * by * .7f))];

    public static SKPath Outline(this IEnumerable<SKPoint> points, bool closed = true) => Curves.Build(p => p.AddPoly(points.ToArray(), closed));

    /// <summary>An ellipse with a scalloped edge: leaves, clouds.</summary>
    public static SKPath Clump(Random random, float x, float y, float rx, float ry, int bumps) => Curves.Build(path =>
    {
        var turn = random.Between(0, 6);
        SKPoint At(float i, float reach) =>
            new(x + MathF.Cos(turn + i * MathF.Tau / bumps) * rx * reach, y + MathF.Sin(turn + i * MathF.Tau / bumps) * ry * reach);
        path.MoveTo(At(0, .88f));
        for (var i = 1; i <= bumps; i++)
        {
            var bulge = random.Between(1.04f, 1.2f);
            path.CubicTo(At(i - .9f, bulge), At(i - .1f, bulge), At(i, i == bumps ? .88f : random.Between(.8f, .94f)));
        }
        path.Close();
    });

    public static void Fill(this SKCanvas canvas, SKPath path, SKColor colour) => canvas.Fill(path, Brush.Plain(colour));

    /// <summary>Draws with a paint and disposes of it.</summary>
    public static void Fill(this SKCanvas canvas, SKPath path, SKPaint paint)
    {
        using (paint)
            canvas.DrawPath(path, paint);
    }

    public static void Dab(this SKCanvas canvas, SKPoint at, float rx, float ry, SKColor colour)
    {
        using var paint = Brush.Plain(colour);
        canvas.DrawOval(at.X, at.Y, rx, ry, paint);
    }

    public static void Line(this SKCanvas canvas, SKColor colour, float width, params IEnumerable<SKPoint> points)
    {
        using var path = points.Outline(closed: false);
        Shading.Contour(canvas, path, colour, width);
    }

    /// <summary>An ellipse that fades towards its edge: light, mist, shadow.</summary>
    public static void Glow(this SKCanvas canvas, SKPoint at, float rx, float ry, SKColor colour, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        var alpha = colour.Alpha / 255f;
        using var paint = Brush.Radial(default, rx, colour, colour.Fade(alpha * .7f), colour.Fade(alpha * .22f), colour.Fade(0));
        paint.BlendMode = mode;
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(1, ry / rx);
        canvas.DrawCircle(0, 0, rx, paint);
        canvas.Restore();
    }

    /// <summary>Gradually erases the drawing from one height to another.</summary>
    public static void FadeOut(this SKCanvas canvas, float from, float to)
    {
        using var fade = Brush.Vertical(new SKRect(0, from, 0, to), SKColors.White.Fade(0), SKColors.White);
        fade.BlendMode = SKBlendMode.DstOut;
        canvas.DrawPaint(fade);
    }
}
