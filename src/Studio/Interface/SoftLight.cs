namespace Hexbanner.Studio;

/// <summary>White light effects, which the game tints.</summary>
public static class SoftLight
{
    /// <summary>Rays around the centre that fade towards the edge of the square.</summary>
    public static void Rays(SKCanvas canvas, float size, int count)
    {
        var middle = new SKPoint(size / 2, size / 2);
        using var light = Brush.Radial(middle, size / 2,
            SKColors.White, SKColors.White.Fade(.75f), SKColors.White.Fade(.4f), SKColors.White.Fade(.12f), SKColors.White.Fade(0));
        for (var i = 0; i < count; i++)
        {
            // Alternating widths, so that the rays don't look like a wheel.
            var (angle, width) = (MathF.Tau * i / count, MathF.Tau / count * (i % 2 == 0 ? .56f : .4f));
            using var ray = Curves.Build(path => path.AddPoly([middle, At(angle - width / 2), At(angle + width / 2)]));
            canvas.DrawPath(ray, light);
        }

        SKPoint At(float angle) => new(middle.X + MathF.Cos(angle) * size * .6f, middle.Y + MathF.Sin(angle) * size * .6f);
    }

    public static void Halo(SKCanvas canvas, float size)
    {
        using var light = Brush.Radial(new(size / 2, size / 2), size / 2,
            SKColors.White, SKColors.White.Fade(.7f), SKColors.White.Fade(.36f), SKColors.White.Fade(.13f), SKColors.White.Fade(0));
        canvas.DrawCircle(size / 2, size / 2, size / 2, light);
    }

    /// <summary>The shadow in the centre of an open book.</summary>
    public static void Fold(SKCanvas canvas, SKRect r)
    {
        var ink = Colours.Hex("#6E4A2A");
        Kit.Fill(canvas, r, 0, Brush.Horizontal(r,
            ink.Fade(0), ink.Fade(.04f), ink.Fade(.12f), ink.Fade(.3f), SKColors.White.Fade(.3f), ink.Fade(.07f), ink.Fade(0)));
    }
}
