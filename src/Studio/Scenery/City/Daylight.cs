using System.Numerics;

namespace Hexbanner.Studio;

/// <summary>The afternoon sun in the city, at the upper right: the light is golden and shadows are violet.</summary>
public static class Daylight
{
    public static readonly SKColor Shadow = Colours.Hex("#35235E");
    private static readonly Vector3 Sun = Vector3.Normalize(new(.68f, .52f, .5f));

    /// <summary>Reused for every fill, because creating native objects takes a global lock.</summary>
    [ThreadStatic]
    private static SKPaint? plain;

    /// <summary>From -1 in full shadow to 1 in full sunlight.</summary>
    public static float On(Vector3 normal) => Math.Clamp((Vector3.Dot(normal, Sun) - .24f) * 2.6f, -1, 1);

    public static SKColor In(this SKColor c, float light) => light < 0
        ? Blend(c, new(.5f, .46f, .62f), new(6, 4, 22), -light)
        : Blend(c, new(1.09f, 1f, .89f), new(22, 15, 8), light);

    /// <summary>The position of a point's shadow in the image.</summary>
    public static SKPoint Cast(Vector3 p) => new(p.X - p.Y * .62f, p.Z * Facet.Pitch + p.Y * .13f);

    /// <summary>An image filter that adds a bright edge on the side of the sun.</summary>
    public static SKImageFilter Rim(float width)
    {
        var edge = SKImageFilter.CreateBlendMode(SKBlendMode.DstOut, null, SKImageFilter.CreateOffset(-width, width * .7f));
        var gold = SKColorFilter.CreateBlendMode(Colours.Hex("#FFE9A8").Fade(.6f), SKBlendMode.SrcIn);
        return SKImageFilter.CreateBlendMode(SKBlendMode.SrcATop, null, SKImageFilter.CreateColorFilter(gold, edge));
    }

    public static void FillPath(this SKCanvas canvas, SKPath path, SKColor colour, float blur = 0, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        using var soft = blur > 0 ? Brush.Blurred(colour, blur) : null;
        var paint = soft ?? (plain ??= Brush.Plain(colour));
        paint.Color = colour;
        paint.BlendMode = blend;
        canvas.DrawPath(path, paint);
    }

    private static SKColor Blend(SKColor c, Vector3 times, Vector3 plus, float amount)
    {
        var own = new Vector3(c.Red, c.Green, c.Blue);
        var mixed = Vector3.Clamp(Vector3.Lerp(own, own * times + plus, amount), Vector3.Zero, new(255));
        return new((byte)mixed.X, (byte)mixed.Y, (byte)mixed.Z, c.Alpha);
    }
}
