namespace Hexbanner.Studio;

/// <summary>Frequently used paints. Gradients are multiplied by the paint's colour, which therefore stays white.</summary>
public static class Brush
{
    public static SKPaint Plain(SKColor colour) => new() { IsAntialias = true, Color = colour };

    public static SKPaint Vertical(SKRect area, params SKColor[] colours) => Gradient(
        SKShader.CreateLinearGradient(
            new(area.MidX, area.Top), new(area.MidX, area.Bottom), colours, null, SKShaderTileMode.Clamp));

    public static SKPaint Horizontal(SKRect area, params SKColor[] colours) => Gradient(
        SKShader.CreateLinearGradient(
            new(area.Left, area.MidY), new(area.Right, area.MidY), colours, null, SKShaderTileMode.Clamp));

    /// <summary>A radial gradient for tiles and slots that are lit from above.</summary>
    public static SKPaint Well(SKRect area, SKColor colour, float dark = .55f) => Radial(
        new(area.MidX, area.Top + area.Height * .3f), area.Width * .8f, colour.Lit(.38f), colour, colour.Dim(dark));

    public static SKPaint Radial(SKPoint centre, float radius, params SKColor[] colours) => Gradient(
        SKShader.CreateRadialGradient(centre, Math.Max(1, radius), colours, null, SKShaderTileMode.Clamp));

    public static SKPaint Blurred(SKColor colour, float blur)
    {
        var paint = Plain(colour);
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        return paint;
    }

    private static SKPaint Gradient(SKShader shader) => new() { IsAntialias = true, Color = SKColors.White, Shader = shader };
}
