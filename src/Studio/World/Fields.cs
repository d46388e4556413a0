namespace Hexbanner.Studio.World;

/// <summary>Fields: four corners, with rows from the left side to the right.</summary>
internal static class Fields
{
    public static SKPath Shape(Mark mark) => mark.Knots.Select(k => k.At).Outline().Walk(9).Rough(7, 60).Outline();

    /// <summary>Positions of bushes along parts of the border.</summary>
    public static IEnumerable<SKPoint> Hedge(Mark mark) => Shape(mark).Walk(11)
        .Where(p => LandDrawing.Noise(p.X / 64, p.Y / 40 + 5) > .12f)
        .Select(p => mark.At.Towards(mark.Knots[2].At, .5f).Towards(p, 1.07f).Plus(0, 3));

    public static void Paint(SKCanvas canvas, Mark mark)
    {
        var (random, crop, corners) = (LandDrawing.RandomAt(mark.At), mark.Style["crop"], mark.Knots.ConvertAll(k => k.At));
        var soil = mark.Name == "grain" ? crop.Dim(.2f) : mark.Style["soil"];
        using var shape = Shape(mark);
        Shading.Contour(canvas, shape, mark.Style["shade@30"], 9);
        canvas.Fill(shape.Moved(-1, 3.5f), soil.Dim(.4f));
        canvas.Fill(shape, soil);
        Shading.Contour(canvas, shape, soil.Dim(.3f), 1.2f);
        var rows = (int)((corners[3] - corners[0]).Length / (mark.Name == "grain" ? 6.5f : 11));
        for (var row = .6f; row < rows; row++)
        {
            SKPoint from = corners[0].Towards(corners[3], row / rows), to = corners[1].Towards(corners[2], row / rows);
            using var furrow = LandDrawing.Outline([from.Towards(to, .04f), to.Towards(from, .04f)], closed: false);
            var points = furrow.Walk(mark.Name == "grain" ? 2.4f : 8).Rough(7, 60);
            canvas.Line(soil.Dim(.22f), 3, points.Select(p => p.Plus(0, 2)));
            canvas.Line(soil.Lit(.14f), 2.6f, points.Select(p => p.Plus(0, -1)));
            foreach (var p in points)
                Plant(canvas, random, mark.Name, p, InWind(crop, p));
        }
    }

    /// <summary>Bright and dark waves caused by the wind.</summary>
    private static SKColor InWind(SKColor crop, SKPoint at) =>
        crop.Lit(.12f + LandDrawing.Noise(at.X / 34, at.Y / 16) * .12f).Dim(Math.Max(0, LandDrawing.Noise(at.X / 50 + 9, at.Y / 14)) * .16f);

    private static void Plant(SKCanvas canvas, Random random, string kind, SKPoint at, SKColor colour)
    {
        if (kind == "grain")
        {
            var ear = at.Plus(random.Between(0, 2), -random.Between(4, 7));
            canvas.Line(colour.Dim(.08f), 1.3f, at.Plus(0, 1), ear);
            canvas.Dab(ear, 1.3f, 2.3f, colour.Lit(random.Between(0, .35f)));
        }
        else if (kind == "heads" && random.Next(14) > 0)
        {
            var size = random.Between(2.4f, 4.3f);
            at = at.Plus(random.Around(1.2f), random.Around(.7f));
            canvas.Dab(at.Plus(-.4f, -.6f), size + .9f, size * .8f + .9f, colour.Dim(.6f));
            canvas.Dab(at.Plus(0, -1), size, size * .8f, colour.Dim(.1f));
            canvas.Dab(at.Plus(.8f, -2), size * .55f, size * .4f, colour.Lit(.35f));
        }
    }
}
