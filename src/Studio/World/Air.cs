namespace Hexbanner.Studio.World;

/// <summary>
/// Atmospheric effects over the whole land: haze, sunlight, cloud shadows, sunbeams, mist, lamplight, floating particles.
/// </summary>
internal sealed class Air(Plan plan)
{
    private const float PatchSpacing = 270;

    public void Paint(SKCanvas canvas)
    {
        if (plan.HasSky)
            new Horizon(plan).Haze(canvas, 250, 135, .22f, top: 70);
        Patches(canvas);
        foreach (var mark in plan["rays"])
            Rays(canvas, mark);
        foreach (var mark in plan["mist"])
            mark.Knots.ForEach(k => canvas.Glow(k.At, mark.Size, mark.Size * .22f, mark.Style["haze@45"]));
        foreach (var mark in plan["light"])
            mark.Knots.ForEach(k => canvas.Glow(k.At, mark.Size, mark.Size * .8f, mark.Style[mark.Name], SKBlendMode.Screen));
        Specks(canvas);
    }

    private void Patches(SKCanvas canvas)
    {
        for (var i = 0; i * PatchSpacing < plan.Chart.Width; i++)
        {
            var at = new SKPoint(i * PatchSpacing, plan.Chart.Height * (.58f + LandDrawing.Noise(i, 0) * .3f));
            if (i % 2 == 0)
                canvas.Glow(at.Plus(0, 130), 280, 130, plan.StyleAt(at)["shadow@17"]);
            else
                canvas.Glow(at, 290, 170, plan.StyleAt(at)["gleam@28"], SKBlendMode.Overlay);
        }
    }

    private static void Rays(SKCanvas canvas, Mark mark)
    {
        var random = LandDrawing.RandomAt(mark.At);
        for (var degrees = 104f; degrees < 152; degrees += random.Between(7, 14))
        {
            canvas.Save();
            canvas.Translate(mark.At);
            canvas.RotateDegrees(degrees);
            canvas.Glow(new(mark.Size * .55f, 0), mark.Size * .55f, random.Between(12, 30), mark.Style[mark.Name], SKBlendMode.Screen);
            canvas.Restore();
        }
    }

    private void Specks(SKCanvas canvas)
    {
        var random = new Random(8);
        for (var x = 0f; x < plan.Chart.Width; x += 9)
        {
            var (at, size) = (new SKPoint(x, random.Between(110, plan.Chart.Height - 90)), random.Between(.8f, 1.8f));
            var style = plan.StyleAt(at);
            if (!style.Has("specks"))
                continue;
            canvas.Glow(at, size * 4, size * 4, style["specks@30"]);
            canvas.Dab(at, size, size, style["specks@85"]);
        }
    }
}
