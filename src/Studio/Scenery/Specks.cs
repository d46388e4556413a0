namespace Hexbanner.Studio;

/// <summary>What lies on the ground: tufts, flowers, grit, glowing cracks, slabs or planks. Larger towards the viewer.</summary>
internal sealed class Specks(Recipe recipe, float width, float height, float horizon, int seed)
{
    private readonly Random random = new(seed + 2);

    public void Paint(SKCanvas canvas, SKColor light, SKColor dark)
    {
        switch (recipe["specks"])
        {
            case "grass": Tufts(canvas, light, dark); break;
            case "cracks": Cracks(canvas); break;
            case "tiles": Slabs(canvas, dark, rows: 9, lines: 22); break;
            case "planks": Slabs(canvas, dark, rows: 0, lines: 30); break;
            default: Grit(canvas, light, dark); break;
        }
        if (recipe["flowers"] is { } colours)
            Flowers(canvas, dark, colours.Split(','));
    }

    private (float X, float Y, float Size) Spot()
    {
        var near = random.NextSingle();
        return (random.Next((int)width), horizon + 28 + near * (height - horizon - 30), .5f + near);
    }

    private void Tufts(SKCanvas canvas, SKColor light, SKColor dark)
    {
        for (var i = 0; i < 260; i++)
        {
            var (x, y, s) = Spot();
            using var blade = Shading.Stroke((i % 3 == 0 ? light.Lit(.5f) : dark.Dim(.2f)).Fade(.5f), 2 * s);
            canvas.DrawLine(x, y, x - 3 * s, y - 7 * s, blade);
            canvas.DrawLine(x, y, x + 1 * s, y - 9 * s, blade);
            canvas.DrawLine(x, y, x + 4 * s, y - 6 * s, blade);
        }
        for (var i = 0; i < 44; i++)
            Clump(canvas, light, dark);
    }

    /// <summary>High grass grows at the sides and in front, where nobody fights.</summary>
    private void Clump(SKCanvas canvas, SKColor light, SKColor dark)
    {
        var (x, y, s) = Spot();
        if (MathF.Abs(x / width - .5f) < .36f && y < height - 60)
            x = x < width / 2 ? x * .3f : width - (width - x) * .3f;
        using (var shade = Brush.Blurred(dark.Dim(.35f).Fade(.3f), 3))
            canvas.DrawOval(x, y, 17 * s, 4 * s, shade);
        for (var i = 0; i < 11; i++)
        {
            float root = x + (i - 5) * 2.6f * s, lean = (i - 5) * 1.5f * s + random.Next(-3, 4),
                high = (11 + random.Next(11)) * s;
            using var leaf = Curves.Blob(
            [
                new(new(root - 1.5f * s, y), true), new(new(root + lean * .4f - s, y - high * .6f), false),
                new(new(root + lean, y - high), true), new(new(root + lean * .4f + 1.4f * s, y - high * .5f), false),
                new(new(root + 1.5f * s, y), true),
            ]);
            using var paint = Brush.Vertical(
                leaf.TightBounds, i % 3 == 0 ? light.Lit(.3f) : Colours.Mix(light, dark, .55f), dark.Dim(.12f));
            canvas.DrawPath(leaf, paint);
        }
    }

    private void Grit(SKCanvas canvas, SKColor light, SKColor dark)
    {
        for (var i = 0; i < 220; i++)
        {
            var (x, y, s) = Spot();
            using var grain = Shading.Stroke((i % 3 == 0 ? light.Lit(.5f) : dark.Dim(.2f)).Fade(.5f), 2 * s);
            canvas.DrawLine(x, y, x + 6 * s, y + 1, grain);
        }
    }

    private void Flowers(SKCanvas canvas, SKColor dark, string[] colours)
    {
        for (var i = 0; i < 26; i++)
        {
            var (x, y, s) = Spot();
            var colour = Colours.Hex(colours[i % colours.Length]);
            using SKPaint shade = Brush.Plain(dark.Dim(.3f).Fade(.4f)), petals = Brush.Plain(colour), heart = Brush.Plain(colour.Dim(.25f));
            for (var j = 0; j < 4; j++)
            {
                float fx = x + random.Next(-16, 17) * s, fy = y + random.Next(-5, 6) * s;
                canvas.DrawCircle(fx, fy + 1.6f * s, 2.6f * s, shade);
                canvas.DrawCircle(fx, fy, 2.3f * s, petals);
                canvas.DrawCircle(fx, fy, .8f * s, heart);
            }
        }
    }

    private void Cracks(SKCanvas canvas)
    {
        for (var i = 0; i < 16; i++)
        {
            var (x, y, s) = Spot();
            using var crack = Curves.Build(path =>
            {
                path.MoveTo(x, y);
                for (var j = 0; j < 5; j++)
                    path.LineTo(x += (14 + random.Next(26)) * s, y += random.Next(-7, 8) * s);
            });
            using (var glow = Shading.Stroke(Colours.Hex("#FF6A2A").Fade(.35f), 9 * s))
            {
                glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
                canvas.DrawPath(crack, glow);
            }
            Shading.Contour(canvas, crack, Colours.Hex("#5A2A2E"), 4 * s);
            Shading.Contour(canvas, crack, Colours.Hex("#FFB04A"), 1.8f * s);
        }
    }

    /// <summary>No slab has quite the tone of its neighbour.</summary>
    private void Stones(SKCanvas canvas, SKColor dark, int rows, int lines)
    {
        float Row(int i) => i == 0 ? horizon + 16 : horizon + 16 + (height - horizon - 16) * MathF.Pow(i / (float)rows, 1.7f);
        float Across(int i, float y)
        {
            float near = width * (i / (float)lines * 3 - 1), far = width / 2 + (near - width / 2) * .42f;
            return far + (near - far) * (y - horizon - 16) / (height - horizon - 16);
        }
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < lines; i++)
            {
                var tone = random.NextSingle();
                if (tone < .45f)
                    continue;
                float top = Row(row), foot = Row(row + 1);
                using var slab = Curves.Build(path => path.AddPoly(
                [
                    new(Across(i, top), top), new(Across(i + 1, top), top), new(Across(i + 1, foot), foot),
                    new(Across(i, foot), foot),
                ]));
                using var paint = Brush.Plain((tone > .72f ? SKColors.White.Fade(.05f) : dark.Dim(.4f).Fade(.1f)));
                canvas.DrawPath(slab, paint);
            }
    }

    /// <summary>Lines that run to the middle of the horizon, and rows that grow wider towards the viewer.</summary>
    private void Slabs(SKCanvas canvas, SKColor dark, int rows, int lines)
    {
        using var seam = Shading.Stroke(dark.Dim(.35f).Fade(.2f), 2.4f);
        if (rows > 0)
            Stones(canvas, dark, rows, lines);
        for (var i = 0; i <= lines; i++)
        {
            var x = width * (i / (float)lines * 3 - 1);
            canvas.DrawLine(width / 2 + (x - width / 2) * .42f, horizon + 16, x, height, seam);
        }
        for (var i = 1; i <= rows; i++)
        {
            var y = horizon + 16 + (height - horizon - 16) * MathF.Pow(i / (float)rows, 1.7f);
            canvas.DrawLine(0, y, width, y, seam);
        }
    }
}
