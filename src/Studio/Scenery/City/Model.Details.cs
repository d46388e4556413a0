using System.Numerics;

namespace Hexbanner.Studio;

public sealed partial class Model
{
    /// <summary>Details below this height stand on the ground and cast a shadow on it.</summary>
    private const float Ground = 18;

    private static readonly string[] Kinds = ["detail", "thing", "weapon", "shield"];
    private static readonly string[] Pennants = ["#D9503C", "#F2C04A", "#3F7FC4", "#F6E7C8", "#57A456"];
    private static readonly float[] Stone = [.36f, .4f, .06f, 0, .19f, .2f, .52f, .06f, 0, .165f, .14f, .3f, .2f, 0, .22f, 0, 0, 0, 1, 0];

    public static Picture Detail(string name, Recipe keys) =>
        Details.Picture(Kinds.FirstOrDefault(kind => Details.Has(kind, name)) ?? Kinds[0], name, keys);

    /// <summary>Scenery has no dark outline, only a faint edge in its own colour.</summary>
    public static void PaintScenery(SKCanvas canvas, Picture detail, float edge)
    {
        foreach (var shape in detail.Shapes.Where(s => s.HasOutline && edge > 0))
            Shading.Contour(canvas, shape.Path, shape.Colour.Dim(.55f).Fade(.7f), edge * 1.6f);
        detail.PaintSoftly(canvas);
    }

    /// <summary>A string of pennants; a negative size draws a clothes line.</summary>
    public void Bunting(SKColor colour, float size, SKPoint from, SKPoint to)
    {
        var length = (to - from).Length;
        SKPoint At(float t) => new(float.Lerp(from.X, to.X, t), float.Lerp(from.Y, to.Y, t) + t * (1 - t) * length * .45f);
        var count = (int)(length / Math.Abs(size) / 1.25f);
        var rope = Curves.Build(path => path.AddPoly([.. Enumerable.Range(0, 21).Select(i => At(i / 20f))], close: false));
        Cover(SKRect.Inflate(rope.Bounds, 2, Math.Abs(size) * 2));
        steps.Add(canvas =>
        {
            for (var i = 0; i < count; i++)
            {
                SKPoint a = At((i + .1f) / count), b = At((i + .9f) / count), middle = At((i + .5f) / count);
                var down = new SKPoint(i % 3 - 1, Math.Abs(size) * (1.15f + i % 2 * .25f));
                using var cloth = Curves.Build(path => path.AddPoly(size > 0 ? [a, b, middle + down] : [a, b, b + down, a + down]));
                var dye = Colours.Hex(Pennants[i % Pennants.Length]).Lit(size > 0 ? 0 : .6f);
                Shading.Contour(canvas, cloth, dye.Dim(.4f), .8f);
                canvas.FillPath(cloth, dye);
            }
            Shading.Contour(canvas, rope, colour, .9f);
        });
    }

    /// <summary>Converts everything built so far into weathered stone, with a trace of its original colour.</summary>
    private void Petrify()
    {
        var built = steps.ToList();
        steps.Clear();
        steps.Add(canvas =>
        {
            using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(Stone) };
            canvas.SaveLayer(paint);
            built.ForEach(step => step(canvas));
            canvas.Restore();
        });
    }

    private void Decal(string side, Picture detail, SKPoint at, float scale)
    {
        var facet = sides.GetValueOrDefault(side) ?? throw RecipeError.Unknown("side", side, sides.Keys);
        if (!facet.IsVisible)
            return;
        detail.Darken(Math.Max(0, -facet.Light(at.X, at.Y)) * .3f);
        Stamp(detail, facet.Frame(at.X, at.Y, scale), outline: 0);
    }

    private void Put(Picture detail, Vector3 position, float scale, float tilt)
    {
        var at = Facet.Project(position);
        var place = SKMatrix.CreateScaleTranslation(scale, Math.Abs(scale), at.X, at.Y).PreConcat(SKMatrix.CreateRotationDegrees(tilt));
        var area = place.MapRect(detail.Bounds(0));
        if (position.Y < Ground)
            footprints.Add([new(area.Left - area.Height * .14f, area.Bottom), new(area.Right - 8, area.Bottom - 1)]);
        Stamp(detail, place, 1 / Math.Abs(scale));
    }

    private void Stamp(Picture detail, SKMatrix place, float outline)
    {
        Cover(place.MapRect(detail.Bounds()));
        steps.Add(canvas =>
        {
            using var shape = Curves.Build(path => detail.Shapes.Where(s => s.HasOutline).ToList().ForEach(s => path.AddPath(s.Path)));
            using var shadow = shape.Changed(place.PostConcat(SKMatrix.CreateTranslation(-1.5f, 2)));
            canvas.FillPath(shadow, Daylight.Shadow.Fade(.3f), 0, SKBlendMode.SrcATop);
            canvas.Save();
            canvas.Concat(in place);
            if (inked)
                detail.Paint(canvas, outline);
            else
                PaintScenery(canvas, detail, outline);
            canvas.Restore();
        });
    }

    private void Pole(SKColor colour, float width, Vector3[] points)
    {
        var line = Curves.Build(path => path.AddPoly([.. points.Select(Facet.Project)], close: false));
        SKPoint thick = new(0, width * .5f);
        Cast([.. points.Select(Daylight.Cast), .. points.Reverse().Select(p => Daylight.Cast(p) + thick)]);
        Cover(SKRect.Inflate(line.Bounds, width, width));
        steps.Add(canvas =>
        {
            using var shade = Shading.Stroke(Daylight.Shadow.Fade(.3f), width * 1.3f);
            shade.BlendMode = SKBlendMode.SrcATop;
            using SKPath below = line.Moved(-width * .4f, width * .8f), above = line.Moved(width * .17f, -width * .17f);
            canvas.DrawPath(below, shade);
            Shading.Contour(canvas, line, colour.Line().Fade(inked ? 1 : .5f), width + 1.5f);
            Shading.Contour(canvas, line, colour.In(-.3f), width);
            Shading.Contour(canvas, above, colour.In(1).Lit(.08f), width * .5f);
        });
    }

    private void Leaves(SKColor colour, SKPoint at, SKPoint radius, string? bloom)
    {
        var seed = random.Next();
        var area = new SKRect(at.X - radius.X, at.Y - radius.Y, at.X + radius.X, at.Y + radius.Y);
        Cover(SKRect.Inflate(area, 6, 6));
        steps.Add(canvas => new Foliage(canvas, new Random(seed)).Crown(area, colour, bloom is null ? null : Palette.Word(bloom)));
    }

    private void Ivy(SKColor colour, SKPoint top, SKPoint size, string? bloom)
    {
        var seed = random.Next();
        Cover(new SKRect(top.X - size.X - 6, top.Y - 6, top.X + size.X + 6, top.Y + size.Y * 1.1f + 6));
        steps.Add(canvas => new Foliage(canvas, new Random(seed)).Ivy(top, size, colour, bloom is null ? null : Palette.Word(bloom)));
    }

    private void Light(SKColor colour, SKPoint at, float radius)
    {
        Cover(new SKRect(at.X - radius, at.Y - radius, at.X + radius, at.Y + radius));
        lights.Add(canvas =>
        {
            using var glow = Brush.Radial(at, radius, colour.Fade(.55f), colour.Fade(.18f), colour.Fade(0));
            canvas.DrawCircle(at, radius, glow);
        });
    }
}
