using System.Numerics;

namespace Hexbanner.Studio;

public sealed partial class Model
{
    private const float Eaves = 7, Tooth = 17;
    private static readonly string[] Sides = ["front", "right", "back", "left"];

    /// <summary>The facets of the latest solid, to which details refer.</summary>
    private Dictionary<string, Facet> sides = [];

    /// <summary>A wall along a line on the ground, in image coordinates from left to right.</summary>
    public void Rampart(Finish finish, SKPath line, Recipe keys)
    {
        float height = keys.Number("height", 30), depth = keys.Number("depth", 12);
        var measure = new SKPathMeasure(line);
        var half = measure.Length / 2;
        Vector3 At(float u, float y, float back)
        {
            var p = measure.GetPosition(u + half);
            return new(p.X, y, p.Y / Facet.Pitch - back);
        }
        var cap = finish with { Colour = finish.Colour.Lit(.15f), Grain = finish.Grain * 1.3f };
        Solid(finish, new Facet(height, _ => half, (u, v) => At(u, v, 0)));
        Solid(
            cap, new Facet(depth, _ => half, (u, v) => At(u, height + 3, v - 3)),
            new Facet(4, _ => half, (u, v) => At(u, height - 1 + v, -3)));
        for (var u = 4 - half; keys.Has("teeth") && u < half; u += Tooth * finish.Grain)
        {
            var at = At(u, height + 3, 0);
            Box(finish with { Material = "plain" }, p => Vector3.Transform(p, Turn(20)) + at, new Vector3(10, 9, 6) * finish.Grain, 0);
        }
    }

    private void Block(Finish finish, Matrix4x4 frame, Vector3 size, Recipe keys)
    {
        var flare = keys.Number("flare", 0);
        var walls = Box(finish, p => Bent(p, frame), size, flare, keys["top"] is { } top ? keys.Colour(top) : null);
        if (keys.Has("teeth"))
            Battlements(finish, frame, walls.Keys.SelectMany((_, side) =>
            {
                var (width, depth) = side % 2 == 0 ? (size.X, size.Z) : (size.Z, size.X);
                var count = (int)MathF.Round(width / Tooth);
                return Enumerable.Range(0, count).Select(i => Matrix4x4.CreateTranslation(
                    (i / (float)count - .5f) * (width + 2 * flare - 7), size.Y, depth / 2 + flare - 3) * Turn(side * 90));
            }));
        sides = walls;
    }

    private Dictionary<string, Facet> Box(Finish finish, Func<Vector3, Vector3> place, Vector3 size, float flare, SKColor? top = null)
    {
        var walls = Sides.Index().ToDictionary(s => s.Item, s =>
        {
            var (width, depth) = s.Index % 2 == 0 ? (size.X, size.Z) : (size.Z, size.X);
            var turn = Turn(s.Index * 90);
            return new Facet(
                size.Y, v => width / 2 + flare * v / size.Y,
                (u, v) => place(Vector3.Transform(new(u, v, depth / 2 + flare * v / size.Y), turn)));
        });
        Solid(finish, [.. walls.Values]);
        Surface(
            finish with { Material = "plain", Colour = top ?? finish.Colour },
            new Facet(size.Z + 2 * flare, _ => size.X / 2 + flare, (u, v) => place(new(u, size.Y, size.Z / 2 + flare - v))));
        return walls;
    }

    private void Battlements(Finish finish, Matrix4x4 frame, IEnumerable<Matrix4x4> places)
    {
        foreach (var place in places.Select(p => p * frame).OrderBy(p => p.Translation.Z))
            Box(finish with { Material = "plain" }, p => Bent(p, place), new(10, 9, 6), 0);
    }

    /// <summary>Two concave slopes below a sagging ridge. The ends are gables, or slopes if the roof is hipped.</summary>
    private void Roof(Finish finish, Matrix4x4 frame, Vector3 size, Recipe keys, bool across)
    {
        var (length, depth) = across ? (size.Z, size.X) : (size.X, size.Z);
        float hip = keys.Number("hip", 0), slope = float.Hypot(size.Y, depth / 2);
        float halfLength = length / 2 + Eaves, halfDepth = depth / 2 + Eaves;
        float Long(float v) => halfLength * (1 - hip * v / slope);
        float Deep(float v) => halfDepth * (1 - v / slope);
        float Sag(float along) => length * .055f * (1 - along * along / (halfLength * halfLength));
        float Rise(float v, float along) => size.Y * Hollow(v / slope) - 3 - v / slope * Sag(along);
        float Gable(float y) => Math.Min(depth / 2, Deep(slope * HollowAt((y + 4) / size.Y)));
        Facet Side(int i)
        {
            var turned = Turn(i * 90) * frame;
            if ((i % 2 == 0) != across)
                return new(slope, Long, (u, v) => Bent(new(u, Rise(v, u), Deep(v)), turned));
            return hip > 0
                ? new(slope, Deep, (u, v) => Bent(new(u, Rise(v, Long(v)), Long(v)), turned))
                : new(size.Y - 4, Gable, (u, v) => Bent(new(u, v, length / 2), turned));
        }

        sides = Sides.Index().ToDictionary(s => s.Item, s => Side(s.Index));
        var slopes = sides.Values.Where((_, i) => hip > 0 || (i % 2 == 0) != across).OrderBy(f => f.At(0, 0).Z).ToArray();
        var trim = keys.Colour(keys["edge"] ?? "#7A4A30");
        void Verge(Facet f, int side) => Pole(
            hip > 0 ? finish.Colour.Lit(.1f) : trim, hip > 0 ? 2.6f : 4.2f, [.. Enumerable.Range(0, 7).Select(i => f.Part(side, i / 6f))]);
        if (hip == 0)
        {
            Surface(slopes[0].IsVisible ? finish : new(trim.Dim(.4f), "plain", 1), slopes[0]);
            Solid(Finish.Read(keys["ends"] ?? "c2:timber", keys), [.. sides.Values.Except(slopes)]);
            Verge(slopes[0], slopes[0].Part(1, 0).Z > slopes[0].Part(-1, 0).Z ? 1 : -1);
            slopes = slopes[1..];
        }
        Solid(finish, slopes);
        Pole(finish.Colour.Dim(.12f), 4.5f, [.. Enumerable.Range(0, 7).Select(i => slopes[^1].Part(i / 3f - 1, 1))]);
        foreach (var facet in slopes.Where(f => f.IsVisible))
        {
            Verge(facet, -1);
            Verge(facet, 1);
        }
    }

    /// <summary>The height of a concave roof (0 to 1) at a share of the way from the eaves to the ridge.</summary>
    private static float Hollow(float way) => .6f * way + .4f * way * way;

    /// <summary>The inverse of Hollow.</summary>
    private static float HollowAt(float rise) => (MathF.Sqrt(.36f + 1.6f * Math.Max(0, rise)) - .6f) / .8f;

    /// <summary>Rotates a profile of "radius,height" points around the vertical axis: towers, spires, domes and tents.</summary>
    private void Round(Finish finish, Matrix4x4 frame, string profile, Recipe keys, bool inside)
    {
        using var line = Curves.Blob(profile, closed: false);
        var measure = new SKPathMeasure(line);
        float length = measure.Length, bend = keys.Number("bend", 0);
        // Only the front half is painted, so the solid is rotated back towards the viewer.
        frame = Matrix4x4.CreateRotationY(MathF.Atan2(frame.M13, frame.M11)) * frame;
        Vector3 At(float u, float v)
        {
            measure.GetPositionAndTangent(v, out var p, out var along);
            var beyond = v - Math.Clamp(v, 0, length);
            float radius = Math.Max(.4f, p.X + along.X * beyond), angle = u / radius, lean = bend * MathF.Pow(v / length, 4);
            var depth = radius * MathF.Cos(angle);
            return Bent(new(radius * MathF.Sin(angle) + lean, p.Y + along.Y * beyond, inside ? -depth : depth), frame);
        }
        var body = new Facet(length, v => Math.Max(.4f, measure.GetPosition(v).X) * 1.62f, At);
        var top = measure.GetPosition(length);
        if (top.X > 3 && !inside && !keys.Has("open"))
            Surface(new(keys["top"] is { } own ? keys.Colour(own) : finish.Colour, "plain", 1), Disc(top, frame));
        Solid(finish, body);
        var count = keys.Has("teeth") ? (int)(top.X * MathF.Tau / Tooth) : 0;
        var rim = Matrix4x4.CreateTranslation(0, top.Y, top.X - 3);
        Battlements(finish, frame, Enumerable.Range(0, count).Select(i => rim * Turn(360f * i / count)));
        sides = new() { ["front"] = body };
    }

    /// <summary>The flat top of a round solid; the rim is its radius and height.</summary>
    private Facet Disc(SKPoint rim, Matrix4x4 frame) => new(
        2 * rim.X, v => MathF.Sqrt(Math.Max(0, v * (2 * rim.X - v))), (u, v) => Bent(new(u, rim.Y, rim.X - v), frame));

    /// <summary>Casts a shadow on the ground and on the solids behind it, then paints the visible facets.</summary>
    private void Solid(Finish finish, params Facet[] facets)
    {
        foreach (var facet in facets)
            Cast([.. facet.Edge().Select(Daylight.Cast)]);
        var visible = facets.Where(f => f.IsVisible).ToList();
        footprints.AddRange(
            visible.Select(f => f.Edge().Where(p => p.Y < 2).Select(Facet.Project).ToArray()).Where(line => line.Length > 1));
        var height = facets[0].Height;
        var isRoof = finish.Material is "tile" or "slate" or "thatch" or "stripe";
        var drop = new SKPoint(-Math.Min(height * .25f, isRoof ? 7 : 8), Math.Min(height * .4f, isRoof ? 12 : 4));
        steps.Add(canvas =>
        {
            using var all = Curves.Build(path => visible.ForEach(f => path.AddPoly([.. f.Edge().Select(Facet.Project)])));
            using var moved = all.Moved(drop.X, drop.Y);
            canvas.FillPath(moved, Daylight.Shadow.Fade(.44f), .7f, SKBlendMode.SrcATop);
        });
        visible.ForEach(facet => Surface(finish, facet));
    }

    private void Surface(Finish finish, Facet facet)
    {
        var seed = random.Next();
        var outline = facet.Outline();
        var line = finish.Colour.Line().Fade(inked ? .9f : .4f);
        Cover(outline.Bounds);
        steps.Add(canvas =>
        {
            Shading.Contour(canvas, outline, line, inked ? 2.6f : 1.6f);
            new Masonry(canvas, facet, finish.Colour, finish.Grain, new Random(seed)).Paint(finish.Material);
        });
    }

    /// <summary>All shadow polygons have the same winding, so that they can be combined in one path.</summary>
    private void Cast(SKPoint[] shadow)
    {
        var area = shadow.Select((p, i) => p.X * shadow[(i + 1) % shadow.Length].Y - p.Y * shadow[(i + 1) % shadow.Length].X).Sum();
        shadows.Add(area < 0 ? [.. shadow.Reverse()] : shadow);
    }
}
