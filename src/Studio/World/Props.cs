using System.Collections.Concurrent;

namespace Hexbanner.Studio.World;

/// <summary>An object on the land. A negative scale mirrors it.</summary>
internal sealed record Prop(string Name, SKPoint At, float Scale, RegionStyle Style, int Variant = 0)
{
    /// <summary>Smoke, flags and sails are omitted, because the game animates them; see <see cref="AnimatedObjects"/>.</summary>
    public bool IsAlive { get; init; }

    public bool IsMountain => Name == "peak";

    public bool HasShadow => !IsMountain && !Style.Has("floats") && !Style.Has("far");
}

/// <summary>
/// Draws objects on the land. Each is rendered once and then copied. Its outline is thin and coloured, because the thick dark
/// outline is reserved for clickable objects.
/// </summary>
internal static class Props
{
    private const float Line = 1.15f, SizeStep = .4f, Oversampling = 1.3f;

    private static readonly ShapeBook Book = new(
        [.. RecipeFiles.Sections("world/props.txt"), .. RecipeFiles.Sections("world/icons.txt"), .. RecipeFiles.Sections("interface/things")]);

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly ConcurrentDictionary<(string Name, int Variant, RegionStyle Look, float Size, bool IsAlive), Lazy<(SKImage, SKRect)>> Stamps = new();

    public static IEnumerable<string> Icons => Book.Names("icon");

    public static bool Has(string name) => Book.Has("prop", name);

    public static Picture Picture(string name, RegionStyle style, int variant = 0) =>
        new Nature(style, variant).Grow(name)
        ?? Book.Picture(new[] { "prop", "icon", "thing" }.FirstOrDefault(kind => Book.Has(kind, name), "prop"), name, style.Recipe);

    public static Picture Icon(string name, RegionStyle style) => Book.Picture("icon", name, style.Recipe);

    /// <summary>The area that the object covers.</summary>
    public static SKRect Area(Prop prop) =>
        SKMatrix.CreateScaleTranslation(prop.Scale, Math.Abs(prop.Scale), prop.At.X, prop.At.Y).MapRect(Stamp(prop).Area);

    public static void Paint(SKCanvas canvas, Prop prop) => Draw(canvas, prop, SKMatrix.Identity);

    /// <summary>
    /// The sun is at the upper right, so shadows fall to the lower left. They share a layer, so that overlapping ones don't get
    /// darker.
    /// </summary>
    public static void PaintShadows(SKCanvas canvas, IEnumerable<Prop> props, SKPaint colour)
    {
        using var layer = Brush.Plain(SKColors.White.Fade(.34f));
        canvas.SaveLayer(layer);
        foreach (var prop in props)
        {
            var area = Area(prop);
            Draw(canvas, prop, new SKMatrix(1, .62f, 0, 0, -.24f, -2, 0, 0, 1));
            canvas.Dab(new(area.MidX - 2, prop.At.Y - 1), area.Width * .42f, Math.Min(area.Width, area.Height) * .1f, Colours.Ink);
        }
        colour.BlendMode = SKBlendMode.SrcIn;
        canvas.DrawPaint(colour);
        canvas.Restore();
    }

    private static void Draw(SKCanvas canvas, Prop prop, SKMatrix lean)
    {
        var (image, area) = Stamp(prop);
        canvas.Save();
        canvas.Translate(prop.At);
        canvas.Concat(in lean);
        canvas.Scale(prop.Scale, Math.Abs(prop.Scale));
        canvas.DrawImage(image, area, Smooth);
        canvas.Restore();
    }

    /// <summary>Objects of nearly the same size share a rendered image.</summary>
    private static (SKImage Image, SKRect Area) Stamp(Prop prop) => Stamps.GetOrAdd(
        (prop.Name, prop.Variant, prop.Style, MathF.Ceiling(Math.Abs(prop.Scale) / SizeStep) * SizeStep, prop.IsAlive), key => new(() => Cut(prop, key.Size))).Value;

    private static (SKImage, SKRect) Cut(Prop prop, float size)
    {
        var picture = Picture(prop.Name, prop.Style, prop.Variant);
        if (prop.IsAlive)
            picture.Shapes.RemoveAll(AnimatedObjects.IsMoving);
        float line = Line / size, scale = size * WorldMaker.Scale * Oversampling;
        var area = picture.Bounds(line + 1);
        using var surface = SKSurface.Create(new SKImageInfo((int)(area.Width * scale) + 1, (int)(area.Height * scale) + 1));
        var canvas = surface.Canvas;
        canvas.Scale(scale);
        canvas.Translate(-area.Left, -area.Top);
        foreach (var shape in picture.Shapes.Where(s => s.HasOutline))
            Shading.Contour(canvas, shape.Path, shape.Colour.Line(), line * 2);
        picture.Paint(canvas, 0);
        if (prop.IsMountain)
            canvas.FadeOut(-26, 6);
        else if (prop.HasShadow)
            Darken(canvas, area, Has(prop.Name) ? prop.Style["timber-30@16"] : prop.Style["shadow"].Fade(Math.Min(.5f, area.Height / 150)));
        var image = surface.Snapshot();
        return (image, SKRect.Create(area.Left, area.Top, image.Width / scale, image.Height / scale));
    }

    /// <summary>Darkens the base and the left side, which separates neighbouring trees.</summary>
    private static void Darken(SKCanvas canvas, SKRect area, SKColor shadow)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        paint.Shader = SKShader.CreateLinearGradient(
            new(area.MidX + area.Height * .12f, area.Top * .62f), new(area.MidX - area.Height * .12f, 0),
            [shadow.Fade(0), shadow], null, SKShaderTileMode.Clamp);
        canvas.DrawPaint(paint);
    }
}
