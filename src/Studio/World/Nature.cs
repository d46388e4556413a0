namespace Hexbanner.Studio.World;

/// <summary>Procedurally generated plants and mountains, so that no two neighbours look the same.</summary>
internal sealed class Nature(RegionStyle style, int variant)
{
    /// <summary>Three colours of leaves in four brightness levels.</summary>
    public const int Variants = 12;

    private readonly Random random = new(variant * 31 + 5);
    private readonly Picture picture = new();
    private readonly SKColor leaf =
        Colours.Mix(style[new[] { "leaf", "leaf2", "leaf3" }[variant % 3]], style["gloom"], variant / 3 % 4 * .09f);

    /// <summary>Null for an unknown name.</summary>
    public Picture? Grow(string name)
    {
        Action? grow = name switch
        {
            "oak" => Oak,
            "poplar" => Poplar,
            "bush" => Bush,
            "pine" => Pine,
            "willow" => Willow,
            "palm" => Palm,
            "reed" => Reed,
            "boulder" => Boulder,
            "peak" => Peak,
            _ => null,
        };
        grow?.Invoke();
        return grow is null ? null : picture;
    }

    private void Add(SKPath path, SKColor colour, string surface = "soft") => picture.Shapes.Add(new Shape(path, colour, surface));

    private void Trunk(float width, float height) =>
        Add(Curves.Blob("-1.7,1* -1,-7 -.7,-26* .7,-26* 1,-7 1.7,1* 0,3").Changed(SKMatrix.CreateScale(width, height / 26)), style["bark"], "");

    /// <summary>Foliage: dark below, with clusters that get lighter towards the sun.</summary>
    private void Leaves(float x, float y, float rx, float ry, float light)
    {
        (x, y) = (x + random.Around(3), y + random.Around(2.5f));
        var dark = Colours.Mix(leaf, style["gloom"], .66f - light * .32f);
        Add(LandDrawing.Clump(random, x, y, rx, ry, 13), dark, "flat");
        Add(LandDrawing.Clump(random, x + rx * .1f, y - ry * .2f, rx * .86f, ry * .76f, 12), Colours.Mix(dark, leaf, .5f + light * .5f));
        foreach (var (count, reach, size, gleam) in new[] { (6, .5f, .36f, .24f), (6, .68f, .15f, .5f) })
            for (var i = 0; i < count; i++)
            {
                var (sin, cos) = MathF.SinCos(random.Between(-2.3f, .1f));
                var far = reach * random.Between(.4f, 1.1f);
                Add(LandDrawing.Clump(random, x + cos * rx * far, y - ry * .1f + sin * ry * far, rx * size, rx * size * .68f, 6),
                    Colours.Mix(Colours.Mix(dark, leaf, .75f + light * .25f), style["gleam"], light * gleam));
            }
    }

    private void Oak()
    {
        Trunk(3.6f, 26);
        (int, int, int, float)[] masses =
            [(-15, -27, 14, .1f), (15, -27, 14, .4f), (0, -25, 14, .25f), (-12, -41, 15, .5f), (13, -41, 15, .85f), (0, -49, 16, 1)];
        foreach (var (x, y, size, light) in masses)
            Leaves(x, y, size, size * .86f, light);
    }

    private void Poplar()
    {
        Trunk(2.4f, 16);
        foreach (var (y, size, light) in new[] { (-22, 13, .2f), (-36, 13, .5f), (-50, 10, .8f), (-62, 6, 1) })
            Leaves(0, y, size, size * .5f + 8, light);
    }

    private void Bush()
    {
        foreach (var (x, y, size, light) in new[] { (-8, -6, 9, .4f), (8, -6, 9, .7f), (0, -11, 10, 1) })
            Leaves(x, y, size, size * .8f, light);
    }

    private void Willow()
    {
        Add(Curves.Tube(Curves.Knots($"-12,2 -5,-8 {random.Around(4)},-20 0,-40"), 4, 8, 6), style["bark"], "");
        Add(Curves.Tube(Curves.Knots("12,2 5,-7 0,-18"), 3, 5, 7), style["bark"], "");
        for (var x = -27f; x <= 27; x += 5.4f)
            Add(Curves.Tube(Curves.Knots($"{x * .8f},-44 {x},-32 {x * 1.04f},{random.Between(-20, -8) - (Math.Abs(x) < 8 ? 9 : 0)}"), 7, 6, 1.5f),
                Colours.Mix(leaf, style["gloom"], random.Between(.1f, .4f) - x / 150 + .1f), "flat");
        foreach (var (x, y, light) in new[] { (-14, -43, .4f), (14, -43, .8f), (0, -51, 1) })
            Leaves(x, y, 16, 11, light);
    }

    private void Pine()
    {
        Trunk(2.6f, 14);
        var needles = Colours.Mix(style["pine"], leaf, .4f);
        for (var tier = 0; tier < 4; tier++)
        {
            float half = 22 - tier * 4.6f + random.Around(1.5f), y = -11 - tier * 13.5f, top = y - 25;
            SKPoint[] Skirt(float part, float teeth) =>
            [
                new(0, top), new(half * .4f * part, float.Lerp(top, y, .58f * part)),
                .. Enumerable.Range(0, 7).Select(i => new SKPoint(
                    half * part * (1 - i / 3f), float.Lerp(top, y, part) + MathF.Sin(i * MathF.PI / 6) * 4 - i % 2 * teeth + random.Around(1))),
                new(-half * .4f * part, float.Lerp(top, y, .58f * part)),
            ];
            var skirt = Skirt(1, 4.5f);
            Add(skirt.Outline(), Colours.Mix(needles, style["gloom"], .5f - tier * .09f), "flat");
            Add(skirt[..6].Select(p => p.Plus(0, p.Y > top ? -1.5f : 0)).Outline(), Colours.Mix(needles, style["gleam"], tier * .07f));
            if (!style.Has("snowy") || tier < variant % 3 + variant / 6)
                continue;
            var cap = Skirt(.8f - variant % 3 * .04f, 3).Select((p, i) => new Knot(p, i % 2 == 1 && i is > 2 and < 8)).ToList();
            Add(Curves.Blob(cap), style["shade+30"]);
            Add(Curves.Blob(cap[..6]), style["sun"]);
        }
    }

    private void Palm()
    {
        var top = new SKPoint(random.Around(14), -random.Between(46, 58));
        Add(Curves.Tube([new(default, false), new(new(top.X * .2f, top.Y / 2), false), new(top, false)], 8, 5.5f, 4.5f), style["bark+25"], "scale");
        foreach (var degrees in new[] { 150, 30, 185, -5, 220, -40, 275 })
        {
            var (sin, cos) = MathF.SinCos((degrees + random.Around(10)) * MathF.PI / 180);
            List<Knot> rib = [new(top, false), new(top.Plus(cos * 16, sin * 12 - 5), false), new(top.Plus(cos * 30, sin * 20 + 5), false)];
            var colour = Colours.Mix(leaf, style[sin > .2f ? "gloom" : "gleam"], sin > .2f ? .4f : .14f + cos * .14f);
            Add(Curves.Tube(rib, 2, 10, 0), colour, "flat");
            Add(Curves.Tube(rib, 1, 4, 0).Moved(0, 2), Colours.Mix(colour, style["gloom"], .35f));
        }
        Add(Curves.Oval(top.X - 2, top.Y + 4, 3, 3), style["bark"], "");
        Add(Curves.Oval(top.X + 3, top.Y + 3, 3, 3), style["bark"], "");
    }

    private void Reed()
    {
        for (var i = 0; i < 8; i++)
        {
            var tip = new SKPoint((i - 3.5f) * 3.6f + random.Around(2), -random.Between(14, 28));
            Add(Curves.Tube([new(new(tip.X * .5f, 0), false), new(new(tip.X * .65f, tip.Y * .6f), false), new(tip, false)], 2.6f, 2.2f, .4f),
                Colours.Mix(leaf, style["gleam"], random.Between(.1f, .7f)), "flat");
            if (i % 3 == 1)
                Add(Curves.Oval(tip.X, tip.Y, 1.6f, 4), style["timber"], "flat");
        }
    }

    private void Boulder()
    {
        foreach (var (x, y, size) in new[] { (0, 0, 15f), (13, 3, 8f), (-14, 4, 5f) })
        {
            var p = Curves.Knots("-1,0 -1,-.6 -.5,-1.2 .35,-1.3 .9,-.7 1.05,0 .1,.22 .1,-.62")
                .ConvertAll(k => new SKPoint(x + (k.At.X + random.Around(.14f)) * size, y + (k.At.Y + random.Around(.14f)) * size));
            Add(p[..7].Outline(), style["stone"], "flat");
            Add(new[] { p[0], p[1], p[7], p[6] }.Outline(), style["stone-30"]);
            Add(new[] { p[1], p[2], p[3], p[4], p[7] }.Outline(), style[style.Has("snowy") ? "sun" : "stone+35"]);
        }
    }

    /// <summary>
    /// A mountain with a height of 100: a bright and a dark side that meet in a jagged ridge, gullies, and snow down to
    /// "snowline".
    /// </summary>
    private void Peak()
    {
        SKPoint[] Ridge(float reach, float jag) => [.. Enumerable.Range(0, 9).Select(i => i == 0 ? new SKPoint(0, -100) : new SKPoint(
            reach * MathF.Pow(i / 8f, 1.15f) + (i % 2 * 2 - 1) * random.Between(.3f, 1) * jag, -100 + i * 12.5f + (i < 8 ? random.Around(4) : 0)))];
        SKPoint[] left = Ridge(-random.Between(80, 110), 5), right = Ridge(random.Between(80, 110), 5), spine = Ridge(random.Around(26), 7);
        spine[^1].Y += 12;
        var body = left.Append(spine[^1]).Concat(right.Reverse()).Outline();
        Add(body, style["peak"], "flat");
        var snowline = -100 + style.Number("snowline");
        void Within(IEnumerable<SKPoint> points, string colour) => Add(points.Outline().Op(body, SKPathOp.Intersect), style[colour]);
        if (snowline > -100)
            Within(Enumerable.Range(-14, 29)
                .Select(i => new SKPoint(i * 7, snowline + random.Around(7) + (i & 1) * 13)).Append(new(0, -300)), "summit");
        Add(left.Concat(spine.Reverse()).Outline(), style["peakshade@52"]);
        for (var i = 1; i < 7; i++)
        {
            SKPoint a = right[i].Towards(spine[i], random.Between(0, .5f)), b = left[i].Towards(spine[i], random.Between(.1f, .6f));
            SKPoint c = spine[i].Towards(left[i], random.Between(0, .3f));
            Within([a, a.Plus(-7, 13), a.Plus(-3, 17), a.Plus(-8, 34), a.Plus(5, 17), a.Plus(0, 11)], "peakshade@36");
            Within([b, b.Plus(-9, 14), b.Plus(-7, 17), b.Plus(-15, 29), b.Plus(1, 17), b.Plus(-2, 12)], "summit@24");
            Within([c, c.Plus(-10, 12), c.Plus(-8, 16), c.Plus(-20, 32), c.Plus(-2, 19), c.Plus(-4, 13)], "peakshade@30");
        }
    }
}
