namespace Hexbanner.Studio;

/// <summary>Small marks that indicate the material of a surface, clipped to its shape.</summary>
internal static class Surfaces
{
    public static void Mark(SKCanvas canvas, SKRect b, SKColor colour, string surface)
    {
        using var pen = Shading.Stroke(colour.Dim(.6f).Fade(.55f), 1.3f);
        switch (surface)
        {
            case "mail" or "metal+mail": Arcs(canvas, b, pen, 5, 4.2f); break;
            case "scale": Arcs(canvas, b, pen, 10, 8); break;
            case "feather": Arcs(canvas, b, pen, 8, 9); break;
            case "fur": Hairs(canvas, b, colour, pen); break;
            case "wood": Grain(canvas, b, pen); break;
            case "plank": Seams(canvas, b, pen); break;
            case "rock": Cracks(canvas, b, pen); break;
        }
    }

    private static void Arcs(SKCanvas canvas, SKRect b, SKPaint pen, float width, float height)
    {
        var row = 0;
        for (var y = b.Top; y < b.Bottom; y += height, row++)
            for (var x = b.Left + row % 2 * width / 2; x < b.Right; x += width)
                canvas.DrawArc(new SKRect(x, y, x + width, y + width), 20, 140, false, pen);
    }

    private static void Hairs(SKCanvas canvas, SKRect b, SKColor colour, SKPaint pen)
    {
        var random = new Random(7);
        pen.StrokeWidth = 1.8f;
        for (var i = 0; i < b.Width * b.Height / 130; i++)
        {
            var (x, y) = RandomPoint(random, b);
            pen.Color = i % 2 == 0 ? colour.Dim(.5f).Fade(.4f) : colour.Lit(.5f).Fade(.5f);
            canvas.DrawLine(x, y, x - 2, y + 6, pen);
        }
    }

    private static void Grain(SKCanvas canvas, SKRect b, SKPaint pen)
    {
        var random = new Random(3);
        if (b.Height <= b.Width * .9f)
        {
            for (var y = b.Top + 3; y < b.Bottom; y += 6)
                canvas.DrawLine(b.Left, y + random.Next(3), b.Right, y + random.Next(3), pen);
            return;
        }
        for (var x = b.Left + 4; x < b.Right; x += 6.5f)
        {
            var top = b.Top + random.Next(14);
            using var line = Curves.Blob(
            [
                new(new(x, top), false), new(new(x + random.Next(-3, 4), top + b.Height * .4f), false),
                new(new(x, b.Bottom - random.Next(12)), false),
            ], closed: false);
            canvas.DrawPath(line, pen);
        }
    }

    private static void Seams(SKCanvas canvas, SKRect b, SKPaint pen)
    {
        for (var x = b.Left + 8; x < b.Right; x += 9)
            canvas.DrawLine(x, b.Top, x, b.Bottom, pen);
    }

    private static void Cracks(SKCanvas canvas, SKRect b, SKPaint pen)
    {
        var random = new Random(5);
        for (var i = 0; i < b.Width * b.Height / 260; i++)
        {
            var (x, y) = RandomPoint(random, b);
            canvas.DrawLine(x, y, x + random.Next(-6, 7), y + random.Next(3, 8), pen);
        }
    }

    private static (float X, float Y) RandomPoint(Random random, SKRect b) =>
        (b.Left + random.NextSingle() * b.Width, b.Top + random.NextSingle() * b.Height);
}
