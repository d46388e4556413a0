namespace Hexbanner.Studio.World;

/// <summary>
/// A rock face below an edge. It is visible where the edge runs from left to right; the high ground is behind it.
/// </summary>
internal sealed class Cliff(Plan plan, SKPoint[] edge, Func<int, float> height, RegionStyle? style = null)
{
    public const float Step = 4;

    public SKPoint[] Foot { get; } = [.. edge.Select((p, i) => p.Plus(0, height(i)))];

    /// <summary>Positions of stones and bushes: at both ends, and at some places along the foot.</summary>
    public IEnumerable<SKPoint> Rubble =>
        Foot.Where((p, i) => i < 1 || i > Foot.Length - 2 || LandDrawing.RandomAt(p).Next(11) == 0).Select(p => p.Plus(0, 7));

    public IEnumerable<(SKPoint Top, SKPoint Foot)> Drops => edge.Zip(Foot);

    public SKPath Face => edge.Concat(Foot.Reverse()).Outline();

    /// <summary>A step in the terrain that starts and ends at ground level.</summary>
    public static Cliff Ledge(Plan plan, Mark mark)
    {
        var edge = mark.Walk(Step).Rough(11, 52).Rough(5, 17);
        return new Cliff(plan, edge, i =>
            mark.Size * LandDrawing.Ease(.1f + Math.Min(i, edge.Length - 1 - i) / 11f) * (1 + LandDrawing.Noise(edge[i].X / 50, 3) * .28f), mark.Style);
    }

    public void Shade(Grid light)
    {
        for (var i = 0; i < edge.Length; i += 3)
        {
            var strength = Math.Min(1, height(i) / 20);
            light.Add(edge[i].Plus(0, -26), 56, 56, .06f * strength);
            light.Add(Foot[i].Plus(-12, 4), 42, 34, -.15f * strength);
        }
    }

    public void Paint(SKCanvas canvas, Grid cover)
    {
        var random = LandDrawing.RandomAt(edge[0]);
        List<(int From, int To)> columns = [];
        for (int from = 0, to; from < edge.Length - 1; from = to)
        {
            to = Math.Min(edge.Length - 1, from + random.Next(2, 9));
            if (edge[to].X > edge[from].X && height(from) + height(to) > 9)
                columns.Add((from, to));
        }
        foreach (var (from, to) in columns)
            using (var cast = Foot[from..(to + 1)].Select((p, i) => p.Plus(-.4f * height(from + i), .3f * height(from + i)))
                .Concat(edge[from..(to + 1)].Reverse()).Outline())
                canvas.Fill(cast, plan.StyleAt(edge[from])["shadow@24"]);
        foreach (var (from, to) in columns.OrderBy(c => edge[c.From].Y + edge[c.To].Y))
            Column(canvas, random, from, to);
        foreach (var (from, to) in columns)
            Turf(canvas, random, edge[from..(to + 1)], cover[edge[from].Plus(0, -8)] > .08f ? "2" : "");
    }

    /// <summary>A pillar of rock, brighter if it faces the sun. Some have a lower one in front of them.</summary>
    private void Column(SKCanvas canvas, Random random, int from, int to)
    {
        var colours = style ?? plan.StyleAt(edge[from]);
        SKPoint left = edge[from].Plus(-1.5f, 0), right = edge[to].Plus(1.5f, 0);
        var sun = (left.Y - right.Y) / (right - left).Length * .36f + random.Around(.13f);
        var rock = sun > 0 ? colours["rock"].Lit(sun) : colours["rock"].Dim(-sun);
        Pillar(canvas, random, rock, [.. edge[from..(to + 1)]], Foot[from].Plus(-3, random.Around(3)), Foot[to].Plus(3, random.Around(3)));
        if (height(from) < 22 || random.Next(3) > 0)
            return;
        var (top, half) = (left.Towards(Foot[to], random.Between(.4f, .75f)), random.Between(6, 11));
        var foot = new SKPoint(top.X, Foot[to].Y + 5);
        Pillar(canvas, random, rock.Lit(.08f), [top.Plus(-half, 0), top.Plus(half, -1)], foot.Plus(-half - 4, 0), foot.Plus(half + 3, 0));
        using var cap = LandDrawing.Outline(
            [top.Plus(-half, 0), top.Plus(-half * .5f, -4), top.Plus(half * .7f, -4), top.Plus(half, -1), top.Plus(1, 3)]);
        canvas.Fill(cap, random.Next(2) == 0 ? colours["ground"] : rock.Lit(.45f));
    }

    private static void Pillar(SKCanvas canvas, Random random, SKColor rock, SKPoint[] top, SKPoint left, SKPoint right)
    {
        var (part, knee) = (random.Between(.25f, .55f), random.Between(.3f, .7f));
        SKPoint foot = left.Towards(right, part).Plus(0, 3), head = top[0].Towards(top[^1], part + random.Around(.2f));
        SKPoint leftKnee = top[0].Towards(left, knee).Plus(random.Between(-3.5f, 1), 0), rightKnee = top[^1].Towards(right, 1 - knee).Plus(2, 0);
        using var body = top.Concat([rightKnee, right, foot, left, leftKnee]).Outline();
        canvas.Fill(body, Brush.Vertical(body.Bounds, rock.Lit(.2f), rock, rock.Dim(.34f)));
        var bend = head.Towards(foot, knee).Plus(random.Around(3), 0);
        canvas.Fill(new[] { top[0], head, bend, foot, left, leftKnee }.Outline(), rock.Dim(.7f).Fade(.36f));
        canvas.Line(rock.Lit(.55f).Fade(.6f), 1.1f, head.Plus(1, 3), bend.Plus(1, 0));
        canvas.Line(rock.Dim(.6f).Fade(.4f), 1, bend, bend.Towards(rightKnee, .7f));
        canvas.Line(rock.Line().Fade(.85f), 1.1f, top[0], leftKnee, left, foot, right);
    }

    /// <summary>The grass that hangs over the edge.</summary>
    private void Turf(SKCanvas canvas, Random random, SKPoint[] points, string material)
    {
        var colours = style ?? plan.StyleAt(points[0]);
        var tongues = points.Select(p => (At: p.Plus(0, random.Between(-.5f, 2)), Size: random.Between(3.2f, 5.4f))).ToList();
        if (random.Next(4) == 0 && plan.HasSky)
            tongues.InsertRange(0, Enumerable.Range(1, random.Next(2, 5))
                .Select(i => (points[1].Plus(random.Around(2), i * 3.6f), 5.4f - i * .8f)).Reverse());
        foreach (var (colour, down, more) in new[] { ("rock-75@45", 3.4f, 0), ($"shade{material}-35", 1.1f, .3f), ("ground" + material, 0, 0) })
            foreach (var (at, size) in tongues)
                canvas.Dab(at.Plus(0, down), size + more, size * .75f, colours[colour]);
        foreach (var (at, size) in tongues)
            canvas.Dab(at.Plus(.5f, -2.6f), size + 1.5f, size * .55f, Colours.Mix(colours["sun" + material], colours["ground" + material], .3f));
    }
}
