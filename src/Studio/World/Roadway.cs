namespace Hexbanner.Studio.World;

/// <summary>The paths under the dotted roads, a clearing for each node, and bridges and stairs where they are needed.</summary>
internal sealed class Roadway(Plan plan)
{
    public const float Step = 4;

    private readonly List<(SKPoint[] Points, float Half)> ways =
    [
        .. plan.Chart.Roads.Select(r => (r, 13 * plan.Chart.SpotScale)), .. plan["lane"].Select(m => (m.Walk(Step / 2), m.Size / 2)),
    ];

    /// <summary>
    /// All paths and clearings, widened by this amount. They are separate shapes, so that each sheet only draws its own.
    /// </summary>
    public IEnumerable<SKPath> Surfaces(float more, float down = 0)
    {
        foreach (var (points, half) in ways)
            yield return Curves.Build(path =>
            {
                foreach (var p in points.Rough(2, 13))
                {
                    var r = Math.Max(1, half * (1 + LandDrawing.Noise(p.X / 17, p.Y / 17) * .2f) + more);
                    path.AddOval(new SKRect(p.X - r * 1.15f, p.Y + down - r * .9f, p.X + r * 1.15f, p.Y + down + r * .9f));
                }
            });
        foreach (var yard in plan["yard"])
            yield return Yard(yard, more).Moved(0, down);
        foreach (var spot in plan.Chart.Spots)
            yield return Clearing(spot, more).Moved(0, down);
    }

    private SKPath Clearing(Spot spot, float more) =>
        Curves.Oval(spot.At.X, spot.At.Y + 3, 45 * plan.Chart.SpotScale + more, 25 * plan.Chart.SpotScale + more).Walk(4).Rough(4, 14).Outline();

    private static SKPath Yard(Mark mark, float more) =>
        Curves.Oval(mark.At.X, mark.At.Y, mark.Knots[1].At.X + more, mark.Knots[1].At.Y + more).Walk(4).Rough(12, 40).Rough(3, 11).Outline();

    public void Paint(SKCanvas canvas)
    {
        foreach (var (colour, more, down) in new[] { ("road-50", .6f, -1.1f), ("road-14", 0, .4f), ("road", -4, 1.2f) })
        {
            using var paint = plan.Paint(colour);
            foreach (var surface in Surfaces(more, down))
                using (surface)
                    canvas.DrawPath(surface, paint);
        }
        foreach (var (points, half) in ways)
            Wear(canvas, points, half);
        foreach (var yard in plan["yard"])
            Wear(canvas, Yard(yard, -3), yard.Style);
        foreach (var spot in plan.Chart.Spots)
            Wear(canvas, Clearing(spot, -3), plan.StyleAt(spot.At));
    }

    /// <summary>Paving or worn ground on a clearing, with grass around it.</summary>
    private static void Wear(SKCanvas canvas, SKPath area, RegionStyle style)
    {
        var (bounds, random) = (area.Bounds, LandDrawing.RandomAt(area.Bounds.Location));
        for (var (y, row) = (bounds.Top, 0); y < bounds.Bottom; y += 6, row++)
            for (var x = bounds.Left + row % 2 * 4.5f; x < bounds.Right; x += 9)
            {
                var at = new SKPoint(x + random.Around(1), y + random.Around(.7f));
                if (!area.Contains(x, y))
                    continue;
                if (style.Has("paved") ? LandDrawing.Noise(x / 26, y / 16) > -.4f : random.Next(18) == 0)
                    Stone(canvas, at, random.Between(2.6f, 3.9f), Cobble(style, random));
                else if (random.Next(2) == 0)
                    Scuff(canvas, at, style, random);
            }
        foreach (var at in area.Walk(9).Where(_ => random.NextSingle() < style.Number("grass") * .7f))
            Growth.Tuft(canvas, random, at.Plus(0, at.Y > bounds.MidY ? 5 : 0), .9f, style["ground-12"]);
    }

    private static SKColor Cobble(RegionStyle style, Random random) => style["road-12"].Lit(random.Between(0, .45f));

    private static void Scuff(SKCanvas canvas, SKPoint at, RegionStyle style, Random random) =>
        canvas.Dab(at, random.Between(2, 7), 1.1f, style[random.Next(2) == 0 ? "road-30@34" : "road+55@50"]);

    /// <summary>Worn ground, pebbles or paving, with grass at the sides.</summary>
    private void Wear(SKCanvas canvas, SKPoint[] points, float half)
    {
        var random = LandDrawing.RandomAt(points[points.Length / 2]);
        for (var i = 1; i < points.Length - 1; i++)
        {
            var (style, across) = (plan.StyleAt(points[i]), Across(points, i));
            SKPoint Aside(float part) => points[i].Plus(across.X * half * part, across.Y * half * part * .85f);
            if (i > 11 && i < points.Length - 11 && random.NextSingle() < style.Number("grass"))
                Growth.Tuft(canvas, random, Aside(random.Next(2) * 2.1f - 1.05f).Plus(0, 2), half / 13, style[i % 2 == 0 ? "ground" : "ground-18"]);
            if (style.Has("paved") && i % 2 == 0)
                for (var part = i % 4 == 0 ? -.66f : -.33f; part < .7f; part += .66f)
                    Stone(canvas, Aside(part), half * random.Between(.22f, .3f), Cobble(style, random));
            else if (random.Next(6) == 0)
                Stone(canvas, Aside(random.Around(1.1f)), random.Between(1.2f, 2.8f), style["road+20"]);
            else
                Scuff(canvas, Aside(random.Around(.7f)), style, random);
        }
    }

    private static void Stone(SKCanvas canvas, SKPoint at, float size, SKColor colour)
    {
        canvas.Dab(at.Plus(-.3f, .8f), size + .4f, size * .7f, colour.Dim(.4f).Fade(.7f));
        canvas.Dab(at, size, size * .66f, colour);
    }

    public void PaintBridges(SKCanvas canvas, IEnumerable<SKPath> waters)
    {
        foreach (var (deck, half) in Crossings(waters, (int)(4 * plan.Chart.SpotScale)))
        {
            var arch = deck.Select((p, i) => p.Plus(0, -MathF.Sin(i * MathF.PI / (deck.Length - 1)) * 5)).ToArray();
            SKPoint Side(int i, float side) => arch[i].Plus(Across(deck, i).X * (half + 3) * side, Across(deck, i).Y * (half + 2) * side);
            var timber = plan.StyleAt(deck[0])["timber"];
            canvas.Line(Colours.Ink.Fade(.3f), half * 2, deck.Select(p => p.Plus(-3, 8)));
            for (var i = 0; i < arch.Length; i++)
                canvas.Line(timber.Dim(.45f), 6.5f, Side(i, -1), Side(i, 1));
            for (var i = 0; i < arch.Length; i++)
                canvas.Line(timber.Lit(.34f + i * 7 % 4 * .06f), 3.3f, Side(i, -1), Side(i, 1));
            var posts = Enumerable.Range(0, 3).Select(k => k * (arch.Length - 1) / 2).ToList();
            foreach (var side in new[] { -1.1f, 1.1f })
                foreach (var (colour, width) in new[] { (timber.Line(), half / 4 + 2.2f), (timber, half / 4) })
                {
                    canvas.Line(colour, width, arch.Select((_, i) => Side(i, side).Plus(0, -2)));
                    posts.ForEach(i => canvas.Line(colour, width + 1.4f, Side(i, side).Plus(0, 4), Side(i, side).Plus(0, -half * .6f)));
                    posts.ForEach(i => canvas.Dab(Side(i, side).Plus(0, -half * .65f), half / 6, half / 9, timber.Lit(.55f)));
                }
        }
    }

    public void PaintStairs(SKCanvas canvas, IEnumerable<SKPath> cliffs)
    {
        foreach (var (flight, half) in Crossings(cliffs, 1))
        {
            var stone = plan.StyleAt(flight[0])["road"];
            var slope = Math.Abs(flight[^1].Y - flight[0].Y);
            for (var y = 0f; y <= slope; y += 6)
            {
                var at = flight.MaxBy(p => p.Y).Towards(flight.MinBy(p => p.Y), y / Math.Max(1, slope));
                Shading.Paint(canvas, Curves.Box(at.X - half * 1.4f, at.Y - 4, half * 2.8f, 9, 2), stone, line: 1);
            }
        }
    }

    /// <summary>The sections of roads that cross one of the areas, extended by some steps at both ends.</summary>
    private IEnumerable<(SKPoint[] Points, float Half)> Crossings(IEnumerable<SKPath> areas, int more)
    {
        foreach (var area in areas)
            foreach (var (points, half) in ways)
            {
                var bounds = area.Bounds;
                var inside = Array.ConvertAll(points, p => bounds.Contains(p) && area.Contains(p.X, p.Y));
                for (int from, to = 0; (from = Array.IndexOf(inside, true, to)) >= 0;)
                {
                    to = Array.IndexOf(inside, false, from) is var end and >= 0 ? end : points.Length;
                    yield return (points[Math.Max(0, from - more)..Math.Min(points.Length, to + more)], half);
                }
            }
    }

    /// <summary>The direction perpendicular to the road.</summary>
    private static SKPoint Across(SKPoint[] points, int i)
    {
        var along = SKPoint.Normalize(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
        return new SKPoint(-along.Y, along.X);
    }
}
