namespace Hexbanner.Studio.World;

/// <summary>
/// Procedural vegetation wherever there is room: forests far from the roads, bushes and stones at their edges, grass and flowers.
/// </summary>
internal sealed class Growth(Plan plan, Grid room)
{
    private readonly Horizon horizon = new(plan);

    /// <summary>Changes the forest without changing the positions.</summary>
    private readonly int seed = (int)plan.RegionStyles[0].Number("seed");

    public List<Prop> Grow()
    {
        var wanted = new Grid(plan.Chart, (x, y) => LandDrawing.Noise((x + seed) / 170, y / 120 + 20) * .45f);
        foreach (var mark in plan["wood"])
            mark.AddTo(wanted);
        List<Prop> props = [];
        foreach (var (at, random) in Lattice(28, 19))
        {
            var (style, scale) = (plan.StyleAt(at.Plus(random.Around(30), 0)), plan.Depth(at.Y) * random.Between(.76f, 1.18f));
            var free = Math.Min(Math.Min(room[at], room[at.Plus(0, -30 * scale)] - 7), room[at.Plus(0, -54 * scale)] + 3);
            var forest = wanted[at] + Math.Min(room[at], 60) / 60 + style.Number("wooded") - 1;
            if (free > 13 * scale && (forest > 0 || random.Next(40) == 0))
            {
                var kind = random.Next(9) == 0 ? style.Pick("rare", random) : style.Pick("trees", LandDrawing.RandomAt(new(at.X / 130, at.Y / 90)));
                props.Add(new Prop(kind, at, scale * (1 + Math.Clamp(forest, -.1f, .12f)), style, Variant(at, random)));
            }
            else if (Math.Min(room[at], room[at.Plus(0, -14)]) > 7 && random.NextSingle() < (forest > -.18f ? .4f : .05f))
                props.Add(new Prop(style.Pick("small", random), at, scale * random.Between(.55f, .95f), style, Variant(at, random)));
        }
        return props;
    }

    /// <summary>A small object from those that the region's style lists under the key.</summary>
    public Prop Small(string key, SKPoint at)
    {
        var (style, random) = (plan.StyleAt(at), LandDrawing.RandomAt(at));
        return new Prop(style.Pick(key, random), at, plan.Depth(at.Y) * random.Between(.4f, .85f), style, Variant(at, random));
    }

    /// <summary>Neighbours usually have similar colours, so that a forest consists of larger groups.</summary>
    private static int Variant(SKPoint at, Random random)
    {
        int Choose(int count, float size) =>
            (int)Math.Clamp((.5f + LandDrawing.Noise(at.X / size, at.Y / size * 1.6f) * .6f + random.Around(.22f)) * count, 0, count - 1);
        return Choose(3, 110) + 3 * Choose(4, 70);
    }

    /// <summary>Hills, snowdrifts and dunes: a bright crest that fades into the ground, with a shadow behind it.</summary>
    public void PaintHills(SKCanvas canvas, Grid cover)
    {
        foreach (var (at, random) in Lattice(84, 44))
        {
            var style = plan.StyleAt(at);
            if (room[at] < 14 * plan.Chart.SpotScale || random.NextSingle() > style.Number("hilly"))
                continue;
            var material = cover[at] > .05f ? "2" : "";
            SKColor shade = style["shade" + material], sun = style["sun" + material];
            var half = plan.Depth(at.Y) * random.Between(44, 84);
            var (top, height) = (random.Around(half * .3f), half * random.Between(.26f, .36f));
            Knot At(float x, float y) => new(at.Plus(x, y * height), false);
            using var crest = Curves.Blob(
                [At(-half, .5f), At(top - half * .45f, -.2f), At(top, -.6f), At(top + half * .45f, -.25f), At(half, .5f)], closed: false);
            var hill = crest.Walk(4).Concat([at.Plus(half, height * 1.5f), at.Plus(-half, height * 1.5f)]).Outline();
            canvas.Save();
            canvas.ClipPath(hill, SKClipOperation.Difference, true);
            canvas.Glow(at.Plus(top - half * .2f, -height * .2f), half * .95f, height * 1.15f, shade.Fade(.55f));
            canvas.Restore();
            canvas.Inside(hill, () => canvas.Glow(at.Plus(top + half * .1f, -height * .5f), half * .85f, height * 1.5f, sun.Fade(.85f)));
            var pen = Brush.Horizontal(crest.Bounds, shade.Fade(0), shade.Dim(.15f), shade.Fade(.6f), shade.Fade(0));
            pen.Style = SKPaintStyle.Stroke;
            pen.StrokeWidth = 1.2f;
            canvas.Fill(crest, pen);
        }
    }

    public void PaintGrass(SKCanvas canvas)
    {
        foreach (var (at, random) in Lattice(15, 11))
        {
            if (plan.Chart.Clearing?.Contains(at) == true && random.Next(4) > 0)
                continue;
            var (style, size) = (plan.StyleAt(at), plan.Depth(at.Y) * random.Between(.7f, 1.3f));
            if (LandDrawing.Noise(at.X / 60, at.Y / 34 + 70) > .6f && style.Has("flowers"))
                Flowers(canvas, random, at, size, style[style.Pick("flowers", LandDrawing.RandomAt(new(at.X / 120, at.Y / 80)))], style["shade"]);
            else if (random.NextSingle() < style.Number("grass") * (.6f + LandDrawing.Noise(at.X / 50, at.Y / 30)))
                Tuft(canvas, random, at, size, style[random.Next(3) == 0 ? "sun+15" : "shade@60"]);
        }
    }

    public static void Tuft(SKCanvas canvas, Random random, SKPoint at, float size, SKColor colour) =>
        canvas.Fill(Enumerable.Range(0, 7).Select(i => i % 2 == 0
            ? at.Plus((i - 3) * 1.1f * size, i is 0 or 6 ? 0 : -1.5f * size)
            : at.Plus((i - 2.6f) * 2.2f * size, -random.Between(4, 7.5f) * size)).Outline(), colour);

    private static void Flowers(SKCanvas canvas, Random random, SKPoint at, float size, SKColor petals, SKColor shade)
    {
        for (var i = random.Next(3); i >= 0; i--)
        {
            var head = at.Plus(random.Around(7), random.Around(5));
            canvas.Dab(head.Plus(-.6f, 1.4f), 2.2f * size, 1.5f * size, shade.Fade(.6f));
            canvas.Dab(head, 1.9f * size, 1.5f * size, petals);
        }
    }

    /// <summary>Evenly distributed positions with random offsets, each with its own random number generator.</summary>
    private IEnumerable<(SKPoint At, Random Random)> Lattice(float width, float height)
    {
        for (var y = 0f; y < plan.Chart.Height + 40; y += height * plan.Depth(Math.Max(y, 130)))
        {
            var random = new Random((int)y + seed);
            for (float x = 0, step = width * plan.Depth(Math.Max(y, 130)); x < plan.Chart.Width; x += step)
            {
                var at = new SKPoint(x + random.Around(step * .45f), y + random.Around(height * .4f));
                if (!plan.HasSky || at.Y > horizon.Edge(at.X) + 2)
                    yield return (at, LandDrawing.RandomAt(at.Plus(seed, 0)));
            }
        }
    }
}
