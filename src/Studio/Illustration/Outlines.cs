namespace Hexbanner.Studio;

/// <summary>The paths of an illustration's shapes. The first word of a step is its paint, followed by the geometry.</summary>
internal static class Outlines
{
    public static readonly Dictionary<string, Func<Step, SKPath>> ByVerb = new()
    {
        ["blob"] = s => Curves.Blob(s.Knots(1)),
        ["poly"] = s => Polygon(s.Knots(1).Select(k => k.At)),
        ["oval"] = s => Curves.Oval(s.Point(1).X, s.Point(1).Y, s.Point(2).X, s.Point(2).Y),
        ["box"] = s => Curves.Box(s.Point(1).X, s.Point(1).Y, s.Point(2).X, s.Point(2).Y, s.Words.Length > 3 ? s.Point(3).X : 0),
        ["ring"] = s => Curves.Ring(s.Point(1).X, s.Point(1).Y, s.Point(2).X, s.Point(2).Y),
        ["tube"] = s => Tube(s, s.Knots(2)),
        ["limb"] = s => Tube(s, Bent(s.Point(2), s.Point(3), s.Point(4))),
        ["pen"] = s => Curves.Tube(s.Knots(2), s.Point(1).X * .25f, s.Point(1).X, s.Point(1).X * .15f),
        ["line"] = s => Stroked(s, null),
        ["stitch"] = s => Stroked(s, SKPathEffect.CreateDash([s.Point(1).X * 2.6f, s.Point(1).X * 3], 0)),
        ["puff"] = Puff,
        ["crag"] = Crag,
        ["rays"] = Rays,
        ["text"] = Text,
    };

    /// <summary>The position and the direction in degrees at a share of a path's length.</summary>
    public static (SKPoint At, float Angle) Along(this SKPathMeasure measure, float share)
    {
        measure.GetPositionAndTangent(measure.Length * share, out var at, out var along);
        return (at, float.RadiansToDegrees(MathF.Atan2(along.Y, along.X)));
    }

    private static SKPath Polygon(IEnumerable<SKPoint> corners) => Curves.Build(path => path.AddPoly([.. corners], true));

    private static SKPath Tube(Step step, List<Knot> knots)
    {
        var widths = step.Words[1].Split(',').Select(Curves.Number).ToArray();
        using var tube = Curves.Tube(knots, widths[0], widths.Length > 2 ? widths[1] : widths.Average(), widths[^1]);
        return tube.Simplify() ?? new SKPath(tube);
    }

    /// <summary>Two straight segments with a round joint.</summary>
    private static List<Knot> Bent(SKPoint root, SKPoint joint, SKPoint end) =>
    [
        new(root, true), new(joint.Towards(root, .34f), false),
        new(joint.Towards(root.Towards(end, .5f), .04f), false), new(joint.Towards(end, .34f), false), new(end, true),
    ];

    private static SKPath Stroked(Step step, SKPathEffect? dashes)
    {
        using var pen = Shading.Stroke(SKColors.Black, step.Point(1).X);
        using var line = Curves.Blob(step.Knots(2), closed: false);
        pen.PathEffect = dashes;
        return pen.GetFillPath(line, 4);
    }

    /// <summary>A shape with a bumpy edge: clouds, leaves, fur, foam.</summary>
    private static SKPath Puff(Step step)
    {
        using var blob = Curves.Blob(step.Knots(2));
        using var edge = new SKPathMeasure(blob);
        var size = step.Point(1).X;
        using var bumps = Curves.Build(path =>
        {
            for (float done = 0, radius; done < edge.Length; done += radius * 1.25f)
            {
                radius = size * step.Random.Between(.5f, 1.25f);
                var at = edge.Along(done / edge.Length).At;
                path.AddCircle(at.X, at.Y, radius);
            }
        });
        return blob.Op(bumps, SKPathOp.Union) ?? new SKPath(blob);
    }

    /// <summary>A polygon with recursively displaced edges: mountains, rocks, torn cloth.</summary>
    private static SKPath Crag(Step step)
    {
        var corners = step.Knots(2).ConvertAll(k => k.At);
        for (var rough = step.Point(1).X; rough > 1; rough /= 2.2f)
            for (var i = corners.Count - 1; i > 0; i--)
            {
                var aside = new SKPoint(step.Random.Between(-rough, rough), step.Random.Between(-rough, rough));
                corners.Insert(i, corners[i].Towards(corners[i - 1], .5f) + aside);
            }
        return Polygon(corners);
    }

    /// <summary>Triangles from one point: x,y length,count from,to (degrees).</summary>
    private static SKPath Rays(Step step) => Curves.Build(path =>
    {
        SKPoint centre = step.Point(1), fan = step.Point(3);
        var (length, count) = (step.Point(2).X, step.Point(2).Y);
        SKPoint Tip(float share) => centre + SKMatrix.CreateRotationDegrees(fan.X + (fan.Y - fan.X) * share / count).MapPoint(length, 0);
        for (var i = 0; i < count; i++)
            path.AddPoly([centre, Tip(i + step.Random.Between(0, .3f)), Tip(i + step.Random.Between(.45f, .9f))], true);
    });

    /// <summary>Text in the title font along a baseline: size word x,y x,y ...</summary>
    private static SKPath Text(Step step) => Curves.Build(path =>
    {
        using var face = FontMaker.Typeface("yeseva-one", "latin", 400);
        using var font = new SKFont(face, step.Point(1).X);
        using var line = Curves.Blob(step.Knots(3), closed: false);
        using var baseline = new SKPathMeasure(line);
        var letters = step.Words[2].Select(c => c.ToString()).ToList();
        float all = letters.Sum(l => font.MeasureText(l)), done = 0;
        foreach (var letter in letters)
        {
            var width = font.MeasureText(letter);
            var (at, angle) = baseline.Along((done + width / 2) / all);
            using var glyph = font.GetTextPath(letter, new SKPoint(-width / 2, 0));
            using var placed = glyph.Changed(SKMatrix.CreateRotationDegrees(angle).PostConcat(SKMatrix.CreateTranslation(at.X, at.Y)));
            path.AddPath(placed);
            done += width;
        }
    });
}
