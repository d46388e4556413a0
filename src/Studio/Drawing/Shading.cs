namespace Hexbanner.Studio;

/// <summary>
/// The common shading of all outlined surfaces: a soft gradient, a hard shadow on the side away from the light, a thin highlight
/// on the other side and a thin dark line. The light comes from above and in front.
/// </summary>
public static class Shading
{
    public static void Paint(
        SKCanvas canvas, SKPath path, SKColor colour, string surface = "", float line = 1.7f, float shadow = 1)
    {
        if (surface == "glow")
        {
            Glow(canvas, path, colour);
            return;
        }
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        if (surface is "flat" or "soft")
        {
            canvas.DrawPath(path, paint);
            return;
        }
        Body(canvas, path, colour, surface.StartsWith("metal"), paint);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        Surfaces.Mark(canvas, path.TightBounds, colour, surface);
        ShadowAndEdge(canvas, path, colour, surface.StartsWith("metal"), paint, shadow);
        canvas.Restore();
        if (line > 0)
            Contour(canvas, path, colour.Line(), line);
    }

    private static void Glow(SKCanvas canvas, SKPath path, SKColor colour)
    {
        var b = path.TightBounds;
        using var halo = new SKPaint { IsAntialias = true, Color = colour.Fade(.55f) };
        halo.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Clamp(Math.Min(b.Width, b.Height) * .25f, 2, 8));
        canvas.DrawPath(path, halo);
        using var heart = new SKPaint { IsAntialias = true, Color = SKColors.White }; // a shader is multiplied by the alpha of the colour
        heart.Shader = SKShader.CreateRadialGradient(
            new(b.MidX, b.MidY), Math.Max(b.Width, b.Height) * .6f, [colour.Lit(.8f), colour], null, SKShaderTileMode.Clamp);
        canvas.DrawPath(path, heart);
    }

    private static void Body(SKCanvas canvas, SKPath path, SKColor c, bool metal, SKPaint paint)
    {
        var b = path.TightBounds;
        using var shader = metal
            ? SKShader.CreateLinearGradient(
                new(b.Left, b.Top), new(b.Right, b.Bottom), [c.Lit(.5f), c, c.Lit(.32f), c.Dim(.3f), c.Dim(.12f)],
                [0, .28f, .42f, .62f, 1], SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(
                new(b.MidX, b.Top), new(b.MidX, b.Bottom), [c.Lit(.14f), c, c.Dim(.16f)], [0, .45f, 1], SKShaderTileMode.Clamp);
        paint.Shader = shader;
        canvas.DrawPath(path, paint);
        paint.Shader = null;
    }

    private static void ShadowAndEdge(SKCanvas canvas, SKPath path, SKColor c, bool metal, SKPaint paint, float shadow)
    {
        var b = path.TightBounds;
        var depth = Math.Clamp(Math.Min(b.Width, b.Height) * .17f, 1.2f, 9f);
        var edge = Math.Clamp(depth * .42f, 1f, 3f);
        paint.Color = c.Dim(.62f).Fade((metal ? .42f : .46f) * shadow);
        Uncovered(canvas, path, depth * .8f, -depth, paint);
        paint.Color = c.Lit(metal ? .9f : .62f).Fade(metal ? .8f : .55f);
        Uncovered(canvas, path, -edge * .8f, edge, paint);
    }

    /// <summary>Fills the part of a path that its copy, moved by dx and dy, doesn't cover.</summary>
    public static void Uncovered(SKCanvas canvas, SKPath path, float dx, float dy, SKPaint paint)
    {
        canvas.Save();
        using var moved = path.Moved(dx, dy);
        canvas.ClipPath(moved, SKClipOperation.Difference, true);
        canvas.DrawRect(path.TightBounds, paint);
        canvas.Restore();
    }

    public static void Contour(SKCanvas canvas, SKPath path, SKColor colour, float width)
    {
        using var paint = Stroke(colour, width);
        canvas.DrawPath(path, paint);
    }

    /// <summary>Clips the drawing to the path.</summary>
    public static void Inside(this SKCanvas canvas, SKPath path, Action draw)
    {
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        draw();
        canvas.Restore();
    }

    public static SKPaint Stroke(SKColor colour, float width) => new()
    {
        IsAntialias = true,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        Color = colour,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
    };
}
