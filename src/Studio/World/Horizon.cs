namespace Hexbanner.Studio.World;

/// <summary>The background behind the land: sky, clouds, two mountain ranges, wooded hills.</summary>
internal sealed class Horizon(Plan plan)
{
    /// <summary>The height at which the ground ends.</summary>
    public float Edge(float x) => float.Lerp(150 + LandDrawing.Noise(x / 190, 1) * 13 + LandDrawing.Noise(x / 70, 2) * 4, 104, Open(x + 250));

    /// <summary>1 where the sea reaches the horizon, 0 where there is land.</summary>
    private float Open(float x) => LandDrawing.Ease((x - plan.RegionStyles[^1].Number("ocean")) / 260);

    public void Paint(SKCanvas canvas)
    {
        var random = new Random(4);
        canvas.Inside(Above(Edge), () =>
        {
            canvas.DrawPaint(plan.Paint("sky"));
            Haze(canvas, -5, 135, 1);
            Heavens(canvas, random);
            Range(canvas, random, 124, 64, .72f);
            Haze(canvas, -20, 150, .9f);
            Range(canvas, random, 146, 120, 1.05f);
            Haze(canvas, 70, 160, .7f);
            Hills(canvas, random, 124, .5f);
            Hills(canvas, random, 140, .1f);
        });
    }

    private SKPath Above(Func<float, float> edge, float to = -40) => Enumerable.Range(-2, plan.Chart.Width / 8 + 20)
        .Select(i => new SKPoint(i * 8, edge(i * 8))).Append(new(plan.Area.Right, to)).Append(new(plan.Area.Left, to)).Outline();

    /// <summary>Haze that increases from one height to another, and optionally fades out again.</summary>
    public void Haze(SKCanvas canvas, float from, float to, float strength, float? top = null)
    {
        using var paint = plan.Paint("haze");
        SKColor none = SKColors.White.Fade(0), full = SKColors.White.Fade(strength);
        using var fade = SKShader.CreateLinearGradient(
            new(0, from), new(0, top ?? to),
            [none, full, top is null ? full : none], [0, (to - from) / ((top ?? to) - from), 1], SKShaderTileMode.Clamp);
        paint.Shader = SKShader.CreateCompose(paint.Shader, fade, SKBlendMode.DstIn);
        canvas.DrawRect(plan.Area with { Top = top ?? from, Bottom = Math.Max(from, 180) }, paint);
    }

    private void Heavens(SKCanvas canvas, Random random)
    {
        for (var x = 0f; x < plan.Chart.Width; x += 7)
            if (plan.StyleAt(new(x, 0)).Has("stars"))
                canvas.Dab(new(x, random.Between(0, 80)), .9f, .9f, Colours.Cream.Fade(random.Between(.1f, 1)));
        for (var x = 0f; x < plan.Chart.Width; x += random.Between(240, 560))
            Cloud(canvas, random, new(x, 128), random.Between(2.2f, 3.4f), .6f);
        foreach (var mark in plan["put"].Where(m => m.Style.Has("far")))
            Props.Paint(canvas, new Prop(mark.Name, mark.At, mark.Size, mark.Style));
        for (var x = 40f; x < plan.Chart.Width; x += random.Between(190, 520))
            Cloud(canvas, random, new(x, random.Between(28, 70)), random.Between(.5f, 1.2f), 1);
    }

    /// <summary>A cloud of round shapes, lit from above, that fades out towards its base.</summary>
    private void Cloud(SKCanvas canvas, Random random, SKPoint foot, float size, float strength)
    {
        var (colour, reach) = (plan.StyleAt(foot)["cloud"], random.Next(2, 5));
        using var layer = Brush.Plain(SKColors.White.Fade(strength));
        var area = SKRect.Create(foot.X - 110 * size, foot.Y - 44 * size, 220 * size, 44 * size);
        canvas.SaveLayer(area, layer);
        foreach (var i in Enumerable.Range(-reach, reach * 2 + 1).OrderBy(Math.Abs))
        {
            var radius = size * float.Lerp(random.Between(15, 23), 7, Math.Abs(i) / (float)reach);
            using var heap = LandDrawing.Clump(random, foot.X + i * 17 * size, foot.Y - radius * .6f, radius * 1.25f, radius, 9);
            canvas.Fill(heap, Brush.Vertical(heap.Bounds, colour, colour, Colours.Mix(colour, plan.StyleAt(foot)["sky"], .4f)));
        }
        canvas.FadeOut(foot.Y - 12 * size, foot.Y);
        canvas.Restore();
    }

    private void Range(SKCanvas canvas, Random random, float foot, float spacing, float size)
    {
        for (var x = 0f; x < plan.Chart.Width + 80; x += spacing * random.Between(.5f, 1.4f))
        {
            var style = plan.StyleAt(new(x + random.Around(80), 0));
            var picture = Props.Picture("peak", style, random.Next(999));
            var scale = size * style.Number("range") * (1 + LandDrawing.Noise(x / 260, foot) * .25f + random.Around(.15f));
            Kit.At(canvas, x, foot + Open(x) * 120, scale, () => picture.Paint(canvas, 0));
        }
    }

    private void Hills(SKCanvas canvas, Random random, float level, float haze)
    {
        float Crest(float x) => level + Open(x + 120) * 50 + LandDrawing.Noise(x / 120, level) * 15 + LandDrawing.Noise(x / 45, level) * 3;
        canvas.Fill(Above(Crest, 200), plan.Paint("ground"));
        canvas.Fill(Above(x => Crest(x + 16) + 7, 200), plan.Paint("shade@45"));
        for (var x = 0f; x < plan.Chart.Width; x += random.Between(2, 6))
        {
            var at = new SKPoint(x, Crest(x) + random.Between(2, 16));
            var style = plan.StyleAt(at);
            if (LandDrawing.Noise(x / 90, level + 9) > .1f - style.Number("wooded"))
                Props.Paint(canvas, new Prop(style.Pick("trees", random), at, (.4f - haze * .3f) * random.Between(.8f, 1.2f), style, random.Next(6)));
        }
        Haze(canvas, level - 70, level - 10, haze * .7f);
    }
}
