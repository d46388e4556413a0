namespace Hexbanner.Studio;

/// <summary>Trees, bushes and grass, painted in brush strokes from the darkest colour to the lightest.</summary>
public sealed class Foliage(SKCanvas canvas, Random random)
{
    private static readonly SKColor Bark = Colours.Hex("#77523A"), Deep = Colours.Hex("#1F4450"), Sunny = Colours.Hex("#F4EE8A");

    /// <summary>Slimness 1 is a round crown, 3 a poplar.</summary>
    public void Tree(SKPoint foot, float height, SKColor colour, float slimness = 1, SKColor? bloom = null)
    {
        float half = height * .44f / slimness, stem = height * .24f / slimness;
        using var shadow = Curves.Oval(foot.X - height * .26f, foot.Y + height * .04f, height * .2f + half * .6f, half * .24f);
        canvas.FillPath(shadow, Daylight.Shadow.Fade(.3f), 1 + height * .02f);
        foreach (var lean in new[] { -.5f, .45f, 0 })
        {
            SKPoint fork = foot + new SKPoint(half * .05f, -stem * .8f), tip = foot + new SKPoint(half * lean, -stem * 2);
            using var limb = Curves.Tube([new(foot, false), new(fork, false), new(tip, false)], half * .24f, half * .15f, half * .08f);
            using var paint = Brush.Horizontal(limb.Bounds, Bark.In(-1), Bark.In(-.5f), Bark.In(.4f));
            canvas.DrawPath(limb, paint);
        }
        Crown(new SKRect(foot.X - half, foot.Y - height, foot.X + half, foot.Y - stem), colour, bloom);
    }

    public void Crown(SKRect area, SKColor colour, SKColor? bloom = null)
    {
        float small = Math.Min(area.Width, area.Height), radius = Math.Min(small * .25f, 9 + small * .09f);
        var count = Math.Min(90, (int)(area.Width * area.Height / (radius * radius) * .9f));
        var clumps = Enumerable.Range(0, count).Select(i =>
        {
            float angle = i * 2.4f + random.Between(-.4f, .4f), far = MathF.Sqrt((i + .5f) / count);
            return new SKPoint(MathF.Cos(angle) * far, MathF.Sin(angle) * far);
        });
        foreach (var c in clumps.OrderByDescending(c => c.Length + c.Y * .5f).ToList())
        {
            var at = new SKPoint(
                area.MidX + c.X * (area.Width / 2 - radius * .7f) * (1 + c.Y * .25f), area.MidY + c.Y * (area.Height / 2 - radius * .7f));
            float light = c.X * .42f - c.Y * .5f + random.Between(-.1f, .1f), r = radius * random.Between(.85f, 1.2f);
            Dabs(at, r, Tone(colour, light - .5f));
            Dabs(at + new SKPoint(r * .12f, -r * .22f), r * .78f, Tone(colour, light - .05f));
            Dabs(at + new SKPoint(r * .28f, -r * .44f), r * .42f, Tone(colour, light + .38f));
            for (var i = 0; bloom is { } petal && i < 3; i++)
            {
                using var flower = Curves.Oval(
                    at.X + random.Between(-r, r) * .8f, at.Y + random.Between(-r, r * .4f), 1 + r * .07f, 1 + r * .06f);
                canvas.FillPath(flower, petal.In(light + .2f));
            }
        }
    }

    /// <summary>Hanging plants; the size is half the width and the maximum length.</summary>
    public void Ivy(SKPoint top, SKPoint size, SKColor colour, SKColor? bloom)
    {
        for (var x = -size.X; x < size.X; x += 4)
            for (var y = size.Y * random.Between(.3f, 1) * (1.1f - Math.Abs(x) / size.X); y > -3; y -= 3.5f)
            {
                var at = top + new SKPoint(x + random.Between(-1.5f, 1.5f), y);
                Dabs(at + new SKPoint(-1.5f, 2), 2.6f, Daylight.Shadow.Fade(.3f));
                var leaf = Tone(colour, random.Between(-.3f, .5f) - y / size.Y * .6f);
                Dabs(at, 2.4f, bloom is { } petal && random.Next(3) == 0 ? petal.In(random.Between(-.4f, .6f)) : leaf);
            }
    }

    public void Tuft(SKPoint at, float height, SKColor colour)
    {
        using var blades = Curves.Build(path =>
        {
            for (var i = -1; i <= 1; i++)
                path.AddPoly(
                    [new(at.X + i - 1, at.Y), new(at.X + i * height / 2 + 1, at.Y - height * random.Between(.6f, 1)), new(at.X + i + 1, at.Y)]);
        });
        canvas.FillPath(blades, colour);
    }

    public static SKColor Tone(SKColor colour, float light) =>
        light < 0 ? Colours.Mix(colour, Deep, Math.Min(.9f, -light * .72f)) : Colours.Mix(colour, Sunny, Math.Min(.8f, light * .58f));

    /// <summary>A disc with pointed leaves around its edge.</summary>
    private void Dabs(SKPoint at, float radius, SKColor colour)
    {
        var leaf = 1.4f + radius * .2f;
        using var dabs = Curves.Build(path =>
        {
            path.AddCircle(at.X, at.Y, radius * .78f);
            for (var i = 0; i < Math.Min(16, 4 + radius * 1.1f); i++)
            {
                float angle = i * 2.4f, turn = angle + random.Between(-.9f, .9f), far = radius * random.Between(.66f, .92f);
                SKPoint middle = at + new SKPoint(MathF.Cos(angle) * far, MathF.Sin(angle) * far);
                SKPoint along = new(MathF.Cos(turn) * leaf, MathF.Sin(turn) * leaf), across = new(-along.Y, along.X);
                path.MoveTo(middle - along);
                path.QuadTo(middle - across, middle + along);
                path.QuadTo(middle + across, middle - along);
            }
        });
        canvas.FillPath(dabs, colour);
    }
}
