namespace Hexbanner.Studio.World;

/// <summary>The sea with its coast, rivers, lakes and waterfalls.</summary>
internal sealed class Waters
{
    /// <summary>The coast of an image without sea: far outside the visible area.</summary>
    private const string NoSea = "-900,-900* -900,1900* 2300,1900* 2300,-900*";

    private readonly Plan plan;
    private readonly List<(Mark Mark, SKPath Path)> inland;

    public Waters(Plan plan)
    {
        this.plan = plan;
        using var line = Curves.Blob(plan["coast"].Any() ? [.. plan["coast"].SelectMany(m => m.Knots)] : Curves.Knots(NoSea));
        var roads = plan.Chart.Roads.SelectMany(r => r.Where((_, i) => i % 4 == 0)).Concat(plan.Chart.Landmarks.Select(l => l.At)).ToList();
        var edge = line.Walk(Cliff.Step).Rough(plan.HasSky ? 24 : 12, 62).Select(p => plan.HasSky ? Below(roads, p) : p).Rough(6, 19);
        Coast = new Cliff(plan, edge, i => CliffHeight(edge[i]) * Facing(edge, i));
        Sea = Coast.Foot.Outline();
        Sea.FillType = SKPathFillType.InverseWinding;
        inland = [.. plan["lake"].Select(m => (m, Lake(m))), .. plan["river"].Select(m => (m, River(m)))];
    }

    public Cliff Coast { get; }

    public SKPath Sea { get; }

    public IEnumerable<SKPath> Inland => inland.Select(w => w.Path);

    /// <summary>Positions of reeds and stones along rivers and lakes.</summary>
    public IEnumerable<SKPoint> Banks => Inland.SelectMany(w => w.Walk(15)).Rough(5, 9).Where(p => LandDrawing.Noise(p.X / 30, p.Y / 30) > .25f);

    /// <summary>Moves the coast away from roads and landmarks.</summary>
    private static SKPoint Below(List<SKPoint> roads, SKPoint p) => new(p.X, roads
        .Where(r => Math.Abs(r.X - p.X) < 130 && r.Y < p.Y + 60 && p.Y > 600)
        .Select(r => r.Y + 40 - MathF.Pow(r.X - p.X, 2) / 170).Append(p.Y).Max());

    /// <summary>The varying height of the cliffs, which is greatest at waterfalls. Where it is 0, there is a beach.</summary>
    private float CliffHeight(SKPoint at)
    {
        var fall = plan["fall"].Sum(m => LandDrawing.Ease(1.6f - (m.At - at).Length / 110));
        var share = Math.Clamp(1.05f + LandDrawing.Noise(at.X / 170, 9) * 1.5f + fall * 2, .45f, 1.3f);
        return Enumerable.Range(-4, 9).Average(i => plan.StyleAt(at.Plus(i * 16, 0)).Number("cliff")) * share;
    }

    /// <summary>1 where the coast faces the viewer, 0 where it faces away and no cliff is visible.</summary>
    private static float Facing(SKPoint[] edge, int i) =>
        LandDrawing.Ease(SKPoint.Normalize(edge[Math.Min(i + 6, edge.Length - 1)] - edge[Math.Max(i - 6, 0)]).X * 2.5f);

    private static SKPath Lake(Mark mark) => mark.Walk(4, closed: true).Rough(11, 38).Rough(3, 13).Outline();

    private static SKPath River(Mark mark)
    {
        using var bed = Curves.Tube(mark.Knots, mark.Size * mark.Style.Recipe.Number("spring", 1), mark.Size, mark.Size * 1.25f);
        return bed.Walk(4).Rough(mark.Size * .2f, 34).Rough(2.5f, 12).Outline();
    }

    public void PaintBeaches(SKCanvas canvas)
    {
        var beaches = Coast.Drops.Where(d => plan.Area.Contains(d.Top)).Select(d =>
            (At: d.Foot, Look: plan.StyleAt(d.Foot),
            Width: LandDrawing.Ease(1 - (d.Foot.Y - d.Top.Y) / 7) * (1 + LandDrawing.Noise(d.Top.X / 30, d.Top.Y / 30) * .35f))).ToList();
        foreach (var (colour, reach) in new[] { ("beach@12", 36), ("beach@40", 24), ("beach-14@50", 10) })
            foreach (var (at, style, width) in beaches)
                canvas.Dab(at, reach * width * 1.2f, reach * width, style[colour]);
    }

    public void PaintSea(SKCanvas canvas)
    {
        canvas.Inside(Sea, () =>
        {
            canvas.DrawPaint(plan.Paint("deep"));
            foreach (var (width, colour) in new[] { (190, "water@25"), (130, "water@40"), (80, "water@70"), (40, "shallow@60"), (20, "shallow") })
                canvas.Fill(Coast.Foot.Where((_, i) => i % 3 == 0).Rough(width * .1f, 44).Outline(), plan.Paint(colour, width));
            Ripples(canvas, Sea, plan.Area, 1500, null);
            var random = new Random(2);
            foreach (var (reach, colour, width) in new[] { (30, "foam@30", 1.4f), (15, "foam@70", 2f) })
                Surf(canvas, random, reach, colour, width);
            foreach (var p in Coast.Foot.Where(p => plan.Area.Contains(p)))
                canvas.Dab(p.Plus(0, 1), random.Between(4, 9), random.Between(2, 6), plan.StyleAt(p)["foam"]);
        });
    }

    /// <summary>Broken lines of foam parallel to the shore.</summary>
    private void Surf(SKCanvas canvas, Random random, float reach, string colour, float width)
    {
        var foot = Coast.Foot;
        for (var i = 9; i < foot.Length - 30; i += random.Next(20, 34))
        {
            var wave = Enumerable.Range(i, random.Next(8, 20)).Select(k =>
            {
                var along = SKPoint.Normalize(foot[k + 9] - foot[k - 9]);
                return foot[k].Plus(-along.Y * reach, along.X * reach);
            });
            canvas.Line(plan.StyleAt(foot[i])[colour], width, wave);
        }
    }

    public void PaintInland(SKCanvas canvas)
    {
        foreach (var (mark, water) in inland)
        {
            var style = mark.Style;
            Shading.Contour(canvas, water, style["shade@40"], 13);
            Shading.Contour(canvas, water, style["bank"], 5);
            canvas.Fill(water, style["pool"]);
            canvas.Inside(water, () =>
            {
                using var level = water.Moved(0, style.Has("hot") ? 0 : 5);
                foreach (var (width, alpha) in new[] { (34, .25f), (18, .4f), (4, 1) })
                    Shading.Contour(canvas, level, style[width > 4 ? "shallow" : "foam"].Fade(alpha * .8f), width);
                Ripples(canvas, water, water.Bounds, 330, style);
                if (style.Has("hot"))
                    return;
                Shading.Uncovered(canvas, water, -2, 11, Brush.Plain(style["pool-50@30"]));
                Shading.Uncovered(canvas, water, 0, 5, Brush.Plain(style["bank-38"]));
            });
            Shading.Contour(canvas, water, style["bank-60@80"], 1.1f);
            if (style.Has("hot"))
                canvas.Fill(water, Brush.Blurred(style["shallow@60"], 11));
        }
    }

    private void Ripples(SKCanvas canvas, SKPath water, SKRect area, float spacing, RegionStyle? style)
    {
        var random = LandDrawing.RandomAt(area.Location);
        using SKRegion inside = new(), all = new(SKRectI.Round(area));
        inside.SetPath(water, all);
        for (var i = 0; i < area.Width * area.Height / spacing; i++)
        {
            var (at, size) = (new SKPoint(random.Between(area.Left, area.Right), random.Between(area.Top, area.Bottom)), random.Between(3, 11));
            if (!inside.Contains((int)at.X, (int)at.Y))
                continue;
            var colours = style ?? plan.StyleAt(at);
            size *= plan.Depth(at.Y);
            canvas.Dab(at.Plus(-2, 2), size * 1.5f, 1.6f, colours[style is null ? "deep-25@30" : "pool-30@25"]);
            canvas.Dab(at, size, .9f, colours["foam"].Fade(random.Between(.25f, .8f)));
        }
    }

    /// <summary>The top and foot of a waterfall, at the cliff nearest to the given position.</summary>
    public static (SKPoint Top, SKPoint Foot) Drop(Mark mark, IEnumerable<Cliff> cliffs) =>
        cliffs.SelectMany(c => c.Drops).MinBy(d => Math.Abs(d.Top.X - mark.At.X) * 8 + Math.Abs(d.Top.Y - mark.At.Y));

    public static void PaintFall(SKCanvas canvas, Mark mark, IEnumerable<Cliff> cliffs)
    {
        var drop = Drop(mark, cliffs);
        var (random, style, top, foot, half) = (LandDrawing.RandomAt(mark.At), mark.Style, drop.Top.Plus(0, -7), drop.Foot.Plus(0, 4), mark.Size / 2);
        using var sheet = Curves.Blob(
        [
            new(top.Plus(-half, 2), true), new(top.Plus(0, -3), false), new(top.Plus(half, 2), true),
            new(foot.Plus(half + 3, 0), true), new(foot.Plus(-half - 3, 0), true),
        ]);
        canvas.Fill(sheet, Brush.Vertical(sheet.Bounds, style["pool"], style["shallow"], style["shallow+40"], style["foam"]));
        for (var x = 2 - half; x < half; x += 3)
            canvas.Line(
                style[random.Next(3) == 0 ? "pool@60" : "foam@80"], 1.3f,
                top.Towards(foot, random.Between(.05f, .4f)).Plus(x, 0), top.Towards(foot, random.Between(.5f, 1)).Plus(x, 0));
        canvas.Glow(foot, half * 2.6f, half * 1.3f, style["foam@70"]);
        for (var x = -half - 3; x <= half + 5; x += 6)
            canvas.Fill(LandDrawing.Clump(random, foot.X + x, foot.Y + random.Around(2), 6, 4.5f, 5), style["foam"]);
    }
}
