namespace Hexbanner.Studio;

/// <summary>
/// The light source of an illustration, in pixels. Rim is the colour of edges that face it, Shadow is multiplied onto the others,
/// and Ambient onto the far side of a whole figure.
/// </summary>
internal sealed record Light(SKPoint At, SKColor Rim, SKColor Shadow, SKColor Ambient)
{
    public static Light Day(SKCanvas canvas) =>
        new(canvas.TotalMatrix.MapPoint(2000, -2400), Colours.Cream, Colours.Hex("#B488B0"), Colours.Hex("#F6ECF2"));

    public static Light Of(Step step, SKCanvas canvas) => new(
        canvas.TotalMatrix.MapPoint(step.Point(0)), step.Colour(step.Words[1]), step.Colour(step.Words[2]), step.Colour(step.Words[3]));

    /// <summary>A unit vector towards the light, in the current units of the canvas.</summary>
    public SKPoint From(SKCanvas canvas, SKRect area) =>
        SKPoint.Normalize(canvas.TotalMatrix.Invert().MapPoint(At) - new SKPoint(area.MidX, area.MidY));

    /// <summary>Draws the shadow of a shape on everything painted so far.</summary>
    public void CastShadow(SKCanvas canvas, SKPath path)
    {
        var away = From(canvas, path.Bounds).Times(-1);
        var reach = Math.Min(5, Thickness(path) * .2f);
        using var thrown = path.Moved(away.X * reach * .6f, (away.Y * .4f + 1) * reach);
        using var shadow = Brush.Blurred(Shadow.Dim(.8f).Fade(.4f), reach * .5f);
        shadow.BlendMode = SKBlendMode.SrcATop;
        canvas.DrawPath(thrown, shadow);
    }

    /// <summary>The outline of a shape, which is thicker on the side away from the light.</summary>
    public void DrawOutline(SKCanvas canvas, SKPath path, SKColor colour, float width)
    {
        var away = From(canvas, path.Bounds).Times(-1);
        using var swollen = path.Moved(away.X * width * .35f, (away.Y * .2f + .25f) * width);
        Shading.Contour(canvas, swollen, Colours.Mix(colour.Line(), Colours.Ink, .6f).Fade(1), width * 2);
    }

    /// <summary>Shades a flat shape: a wide soft shadow, a hard one, and a bright edge.</summary>
    public void Model(SKCanvas canvas, SKPath path, float strength, bool metal)
    {
        var towards = From(canvas, path.Bounds);
        var size = Thickness(path);
        float depth = Math.Min(size * .2f, 15), edge = Math.Clamp(size * .06f, .8f, 3);
        if (depth * canvas.TotalMatrix.Size() > 3.5f) // on small shapes nobody would see them
        {
            Crescent(canvas, path, towards.Times(depth * 1.7f), depth, Shadow.Fade(.42f * strength), SKBlendMode.Multiply);
            Crescent(canvas, path, towards.Times(-depth * 1.3f), depth * .7f, Rim.Fade((metal ? .9f : .45f) * strength), SKBlendMode.Overlay);
        }
        Crescent(canvas, path, towards.Times(depth), 0, Shadow.Fade(.5f * strength), SKBlendMode.Multiply);
        Crescent(canvas, path, towards.Times(-edge), 0, Rim.Fade((metal ? .9f : .5f) * strength), SKBlendMode.Screen);
        if (metal)
            Crescent(canvas, path, towards.Times(edge * 1.2f), edge * .3f, Shadow.Fade(.75f), SKBlendMode.Screen);
    }

    /// <summary>Shades a finished figure as a whole. The canvas contains it at the given corner in pixels.</summary>
    public void ShadeFigure(SKCanvas canvas, SKImage figure, SKPoint corner, float rim)
    {
        var middle = new SKPoint(figure.Width / 2f, figure.Height / 2f);
        var towards = SKPoint.Normalize(At - corner - middle);
        var reach = towards.Times(middle.Length * .7f);
        using var fall = SKShader.CreateLinearGradient(
            middle + reach, middle - reach, [Colours.Mix(Ambient, SKColors.White, .95f), Ambient], SKShaderTileMode.Clamp);
        using var dusk = new SKPaint { Shader = fall, BlendMode = SKBlendMode.Modulate };
        canvas.DrawPaint(dusk);
        using var tint = SKColorFilter.CreateBlendMode(Colours.Mix(Rim, SKColors.Black, .56f), SKBlendMode.SrcIn);
        using var shine = new SKPaint { BlendMode = SKBlendMode.ColorDodge, ColorFilter = tint };
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
        canvas.SaveLayer(shine);
        canvas.DrawImage(figure, 0, 0, SKSamplingOptions.Default);
        canvas.DrawImage(figure, -towards.X * rim, -towards.Y * rim, SKSamplingOptions.Default, cut);
        canvas.Restore();
    }

    /// <summary>The approximate width of a shape, even if it is long and curved.</summary>
    private static float Thickness(SKPath path)
    {
        using var edge = new SKPathMeasure(path);
        var points = Enumerable.Range(0, 24).Select(i => edge.Along(i / 24f).At).ToArray();
        var area = Math.Abs(points.Select((p, i) => p.X * points[(i + 1) % 24].Y - p.Y * points[(i + 1) % 24].X).Sum()) / 2;
        return Math.Max(2, 3.6f * area / Math.Max(1, edge.Length));
    }

    /// <summary>Fills the part of a path that its moved copy doesn't cover.</summary>
    private static void Crescent(SKCanvas canvas, SKPath path, SKPoint by, float blur, SKColor colour, SKBlendMode mode)
    {
        var margin = by.Length + blur * 3 + 2;
        using var moved = path.Moved(by.X, by.Y);
        using var outside = Curves.Build(all =>
        {
            all.FillType = SKPathFillType.EvenOdd;
            all.AddRect(SKRect.Inflate(path.Bounds, margin, margin));
            all.AddPath(moved);
        });
        using var paint = blur > .3f ? Brush.Blurred(colour, blur) : Brush.Plain(colour);
        paint.BlendMode = mode;
        canvas.DrawPath(outside, paint);
    }
}
