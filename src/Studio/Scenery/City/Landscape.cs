namespace Hexbanner.Studio;

/// <summary>Sky, land and water around the buildings.</summary>
public sealed class Landscape(SKSurface surface, Random random)
{
    private static readonly SKColor[] Crops =
        [.. new[] { "#EBC257", "#F2D470", "#DCA845", "#A9B957", "#E6BA50", "#F4CC5C", "#9CB455" }.Select(Colours.Hex)];
    private static readonly SKColor[] Petals = [Colours.Cream, Colours.Hex("#F6D44A"), Colours.Hex("#F5A0B8")];

    private readonly SKCanvas canvas = surface.Canvas;

    public void Wash(SKPath area, params SKColor[] colours)
    {
        using var paint = Brush.Vertical(area.TightBounds, colours);
        canvas.DrawPath(area, paint);
    }

    public void Glow(SKPoint at, float radius, SKColor colour, SKBlendMode blend)
    {
        using var paint = Brush.Radial(at, radius, colour, colour.Fade(colour.Alpha / 255f * .32f), colour.Fade(0));
        paint.BlendMode = blend;
        canvas.DrawCircle(at, radius, paint);
    }

    /// <summary>A cloud of round shapes, lit from the right, that fades out towards its flat base.</summary>
    public void Cloud(SKPoint at, float width, SKColor colour)
    {
        var area = new SKRect(at.X - width * .7f, at.Y - width * .55f, at.X + width * .7f, at.Y + 4);
        canvas.SaveLayer(area, null);
        for (var row = 2; row >= 0; row--)
        {
            var puffs = Enumerable.Range(0, 90).Select(i =>
            {
                float x = random.Between(-1, 1), heap = (1 - x * x) * (.62f + .38f * MathF.Sin(x * 5 + at.X + row * 2));
                var radius = width * (i < 36 ? .02f + heap * .065f : random.Between(.012f, .034f));
                var rise = width * heap * (.07f + row * .1f) * (i < 20 ? i / 24f : random.Between(.92f, 1.08f));
                return (X: at.X + x * width * (.6f - row * .08f), Y: at.Y - rise + radius * .7f - width * .03f, R: radius);
            }).ToList();
            SKPath Heap(float shift) => Curves.Build(path => puffs.ForEach(p => path.AddCircle(p.X - shift * .7f, p.Y + shift, p.R)));
            using SKPath lit = Heap(0), half = Heap(width * .022f), shade = Heap(width * .06f);
            canvas.FillPath(lit, colour, .4f);
            canvas.FillPath(half, Colours.Mix(colour, Colours.Hex("#E4C8D4"), .45f), .8f, SKBlendMode.SrcATop);
            canvas.FillPath(shade, Colours.Mix(colour, Colours.Hex("#B0B4DE"), .6f), width * .012f, SKBlendMode.SrcATop);
        }
        using var fade = Brush.Vertical(new SKRect(0, at.Y - width * .12f, 0, at.Y), SKColors.White, SKColors.White.Fade(0));
        fade.BlendMode = SKBlendMode.DstIn;
        canvas.DrawPaint(fade);
        canvas.Restore();
    }

    /// <summary>A mountain with a bright right side and snow on its peak.</summary>
    public void Peak(SKPoint top, float height, SKColor colour)
    {
        SKPoint[] Ridge(SKPoint from, float slope, float rough)
        {
            var at = from;
            return [from, .. Enumerable.Range(1, 20).Select(i => at += new SKPoint(
                (slope * (.55f + i * .05f) + random.Between(.2f, 1) * (i / 2 % 2 == 0 ? rough : -rough)) * height / 20,
                height / 20 * random.Between(.4f, 1.6f)))];
        }
        SKPoint[] left = Ridge(top, -1.9f, 1), right = Ridge(top, 1.9f, 1);
        using var body = Curves.Build(path => path.AddPoly([.. left.Reverse(), .. right]));
        using var snow = Curves.Build(path => path.AddPoly([top + new SKPoint(0, -height), .. Enumerable.Range(0, 25).Select(i =>
            top + new SKPoint((i - 12) * height * .06f, height * (i % 2 * random.Between(.03f, .16f) + .2f)))]));
        using var shade = Curves.Build(path =>
        {
            path.AddPoly([top + new SKPoint(-3 * height, 2 * height), top + new SKPoint(-3 * height, 0), .. Ridge(top, -.2f, 1.6f)]);
            foreach (var spur in new[] { right[7], right[12] })
                path.AddPoly([.. Ridge(spur, -.35f, .8f).Reverse(), .. Ridge(spur, .1f, 1.2f)]);
        });
        Wash(body, Colours.Mix(colour, Colours.Hex("#F6D8C4"), .55f), colour.Lit(.35f));
        canvas.Inside(body, () =>
        {
            canvas.FillPath(snow, Colours.Cream);
            canvas.FillPath(shade, colour.Dim(.06f).Fade(.62f));
        });
    }

    public void Lawn(SKPath area, SKColor colour)
    {
        using var below = area.Moved(-1, 2);
        canvas.FillPath(below, Daylight.Shadow.Fade(.4f), 1.5f);
        Wash(area, Foliage.Tone(colour, .12f), Foliage.Tone(colour, -.05f));
        canvas.Inside(area, () => Scatter(area, 500, p => Blot(p, 26, Foliage.Tone(colour, random.Between(-.5f, .7f)).Fade(.34f))));
        var grass = new Foliage(canvas, random);
        using var edge = new SKPathMeasure(area);
        for (var along = 0f; along < edge.Length; along += 2.5f)
            grass.Tuft(edge.GetPosition(along) + new SKPoint(0, random.Between(0, 4)), 6, Foliage.Tone(colour, random.Between(-.4f, .3f)));
        Scatter(area, 50, p => grass.Tuft(p, 1.5f + p.Y / 150, Foliage.Tone(colour, random.Between(-.45f, .5f))));
        Scatter(area, 2600, bed =>
        {
            var petal = Petals[random.Next(Petals.Length)];
            for (var i = 0; i < 7; i++)
                Blot(bed + new SKPoint(random.Between(-11, 11), random.Between(-4, 4)), 1.9f, petal, .85f);
        });
    }

    /// <summary>Adds the texture of paper and watercolour to everything painted so far.</summary>
    public void Grain()
    {
        foreach (var (frequency, zoom, strength) in new[] { (.5f, .8f, .07f), (.06f, 4f, .11f) })
        {
            using var tile = SKSurface.Create(new SKImageInfo(200, 200));
            using var noise = new SKPaint
            {
                Shader = SKShader.CreatePerlinNoiseFractalNoise(frequency, frequency, 3, 1, new SKSizeI(200, 200)),
                ColorFilter = SKColorFilter.CreateColorMatrix([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0, strength]),
            };
            tile.Canvas.DrawPaint(noise);
            using var image = tile.Snapshot();
            using var paint = new SKPaint { BlendMode = SKBlendMode.Overlay };
            paint.Shader = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKMatrix.CreateScale(zoom, zoom));
            canvas.DrawPaint(paint);
        }
    }

    /// <summary>Fields with furrows and hedges that get smaller towards the upper edge.</summary>
    public void Fields(SKPath area) => canvas.Inside(area, () =>
    {
        var b = area.TightBounds;
        SKPoint At(float u, float v) => new(
            b.MidX + u * (46 + v * 9) + v * (22 + v * 2.5f),
            b.Top - 6 + v * (4 + v * 1.75f) + MathF.Sin(u * 1.1f + v * .5f) * (3 + v * 1.7f));
        SKPoint[] Row(float u, float v) => [.. Enumerable.Range(0, 7).Select(i => At(u + i / 6f, v))];
        Wash(area, Crops[1], Crops[0]);
        var leaves = new Foliage(canvas, random);
        for (var v = 0; At(0, v).Y < b.Bottom + 20; v++)
            for (var u = -b.Width / 92 - random.NextSingle(); u < b.Width / 92; u++)
            {
                var crop = Crops[random.Next(Crops.Length)];
                using var field = Curves.Build(path => path.AddPoly([.. Row(u, v), .. Row(u, v + 1).Reverse()]));
                if (!field.Bounds.IntersectsWith(b))
                    continue;
                Wash(field, crop.Lit(.2f), crop.In(-.08f));
                for (var furrow = 0f; furrow < 1; furrow += 1 / 12f)
                {
                    using var line = Curves.Build(
                        path => path.AddPoly([At(u + furrow, v), At(u + furrow, v + .5f), At(u + furrow, v + 1)], false));
                    Shading.Contour(canvas, line, crop.In(-.6f).Fade(.26f), .4f + v * .14f);
                }
                for (var step = random.Next(2) == 0 ? 1 : random.Between(0, .5f); step < 1; step += .07f)
                {
                    var (p, r) = (At(u + step, v), (1.6f + v * .5f) * random.Between(.7f, 1.3f));
                    leaves.Crown(new SKRect(p.X - r * 1.3f, p.Y - r * 1.4f, p.X + r * 1.3f, p.Y + r * .3f), Colours.Hex("#6E9A50"));
                }
            }
    });

    /// <summary>Cobblestones in rings around a centre, some of them darker.</summary>
    public void Paving(SKPath area, SKPoint centre, SKColor colour) => canvas.Inside(area, () =>
    {
        Wash(area, colour.Dim(.09f), colour.Dim(.19f));
        var (bounds, inlay) = (SKRect.Inflate(area.TightBounds, 8, 8), Colours.Mix(colour, Colours.Hex("#C06A50"), .55f));
        using var paint = Brush.Plain(colour);
        for (var ring = 1; ring < 90; ring++)
            for (float radius = ring * 12.5f, angle = ring, step = 13 / radius; angle < ring + MathF.Tau; angle += step)
            {
                var p = centre + new SKPoint(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius * .42f);
                if (!bounds.Contains(p))
                    continue;
                var own = ring is 9 or 10 || (ring < 9 && (angle / MathF.Tau * 12 % 1) < (9 - ring) * .13f) ? inlay : colour;
                var drift = MathF.Sin(p.X * .021f) * MathF.Sin(p.Y * .06f) * .2f;
                var tone = own.In(random.Between(-.1f, .36f) - (random.Next(14) == 0 ? .3f : 0) + drift);
                paint.Color = tone;
                canvas.DrawRoundRect(p.X - 5.6f, p.Y - 2.3f + random.Between(-.4f, .4f), random.Between(9, 12), 4.5f, 2.4f, 2.4f, paint);
            }
        Scatter(area, 3400, p => Blot(p, 44, colour.In(random.Between(-.3f, .3f)).Fade(.55f), blur: 4));
        var weeds = new Foliage(canvas, random);
        Scatter(area, 5200, p =>
        {
            Blot(p, 14, Crops[^1].Fade(.4f), blur: 2);
            for (var i = 0; i < 3; i++)
                weeds.Tuft(p + new SKPoint(random.Between(-8, 8), random.Between(-2, 2)), 4.5f, Crops[^1].Dim(random.Between(.1f, .3f)));
        });
        Shading.Contour(canvas, area, colour.In(-.5f), 6);
        Shading.Contour(canvas, area, colour.In(.6f), 4);
    });

    /// <summary>A rippled reflection of what is above the shore.</summary>
    public void Water(SKPath shore, SKColor colour)
    {
        using var above = surface.Snapshot();
        using var measure = new SKPathMeasure(shore);
        var line = Enumerable.Range(0, (int)(measure.Length / 8) + 2).Select(i => measure.GetPosition(i * 8)).ToList();
        const float bottom = CityScene.Height + 9;
        using var area = Curves.Build(path => path.AddPoly([.. line, new(line[^1].X, bottom), new(line[0].X, bottom)]));
        var toPixels = canvas.TotalMatrix;
        Wash(area, colour.Lit(.2f), colour, colour.Dim(.22f));
        canvas.Inside(area, () =>
        {
            using var paint = new SKPaint();
            foreach (var (from, to) in line.Zip(line.Skip(1)))
                for (var depth = 0f; depth < 70; depth += 2)
                {
                    var sway = MathF.Sin(depth * .8f + from.X * .03f) * (1 + depth * .07f);
                    paint.Color = SKColors.White.Fade(.5f * (1 - depth / 70));
                    canvas.DrawImage(
                        above, toPixels.MapRect(new SKRect(from.X + sway, from.Y - depth - 2, to.X + sway, from.Y - depth)),
                        new SKRect(from.X, from.Y + depth, to.X, from.Y + depth + 2), SKSamplingOptions.Default, paint);
                }
            canvas.FillPath(area, colour.Fade(.22f));
            Scatter(area, 420, p => Blot(p, 26, (random.Next(2) == 0 ? colour.Dim(.3f) : colour.Lit(.4f)).Fade(.3f), .07f));
            Scatter(area, 1100, p => Blot(p, 12, Colours.Cream.Fade(.7f), .08f));
            Shading.Contour(canvas, shore, colour.Dim(.6f).Fade(.35f), 16);
            Shading.Contour(canvas, shore, Colours.Cream.Fade(.55f), 2.5f);
        });
    }

    /// <summary>Calls back at random points inside the area, on average once for each "room" of square units.</summary>
    public void Scatter(SKPath area, float room, Action<SKPoint> paint)
    {
        var b = area.TightBounds;
        var points = Enumerable.Range(0, (int)(b.Width * b.Height / room))
            .Select(_ => new SKPoint(random.Between(b.Left, b.Right), random.Between(b.Top, b.Bottom)));
        points.Where(p => area.Contains(p.X, p.Y)).OrderBy(p => p.Y).ToList().ForEach(paint);
    }

    private void Blot(SKPoint at, float size, SKColor colour, float flat = .25f, float blur = 0)
    {
        size *= random.Between(.4f, 1);
        using var blot = Curves.Oval(at.X, at.Y, size, size * flat);
        canvas.FillPath(blot, colour, blur);
    }
}
