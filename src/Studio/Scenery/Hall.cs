namespace Hexbanner.Studio;

/// <summary>The back wall of a courtyard, a dungeon, a throne room or an arena with its stands.</summary>
internal sealed class Hall(Recipe recipe, float width, float horizon)
{
    private readonly SKColor wall = Palette.Word(recipe["wallc"]!);

    public void Paint(SKCanvas canvas)
    {
        var area = new SKRect(0, 0, width, horizon + 20);
        using (var paint = Brush.Vertical(area, wall.Dim(.45f), wall.Dim(.1f), wall))
            canvas.DrawRect(area, paint);
        if (recipe["sky"] is { } sky)
            Sky(canvas, Palette.Word(sky));
        Bricks(canvas);
        if (recipe.Has("stands"))
            Stands(canvas);
        else
            Windows(canvas);
        using var light = Brush.Radial(
            new(width / 2, horizon), width * .5f, Palette.Word(recipe["haze"] ?? "#FFF1CF").Fade(.3f),
            SKColors.White.Fade(0));
        canvas.DrawRect(area, light);
    }

    /// <summary>The wall's foot and its shadow, the light of its windows, and a ring laid into the middle.</summary>
    public void PaintFloor(SKCanvas canvas, float height)
    {
        var foot = new SKRect(0, horizon + 14, width, horizon + 70);
        using (var shade = Brush.Vertical(foot, wall.Dim(.7f).Fade(.4f), wall.Dim(.7f).Fade(0)))
            canvas.DrawRect(foot, shade);
        if (!recipe.Has("stands"))
            for (var x = width / 12; x < width; x += width / 6)
                Sunbeam(canvas, x);
        var middle = horizon + (height - horizon) * .43f;
        foreach (var (radius, line) in new[] { (.25f, 16f), (.215f, 4f), (.09f, 8f) })
        {
            using var inlay = Shading.Stroke(wall.Lit(.6f).Fade(.11f), line);
            canvas.DrawOval(width / 2, middle, width * radius, width * radius * .44f, inlay);
        }
    }

    private void Sunbeam(SKCanvas canvas, float x)
    {
        float top = horizon + 24, foot = horizon + 190, near = x + (x - width / 2) * .3f;
        using var beam = Curves.Build(path => path.AddPoly([new(x - 20, top), new(x + 20, top), new(near + 40, foot), new(near - 40, foot)]));
        var light = Palette.Word(recipe["haze"] ?? "#FFE6B0");
        using var paint = Brush.Vertical(beam.TightBounds, light.Fade(.24f), light.Fade(0));
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        canvas.DrawPath(beam, paint);
    }

    private void Sky(SKCanvas canvas, SKColor sky)
    {
        var area = new SKRect(0, 0, width, horizon * .4f);
        using (var paint = Brush.Vertical(area, sky, sky.Lit(.6f)))
            canvas.DrawRect(area, paint);
        using var merlon = Brush.Plain(wall.Dim(.06f));
        for (float x = -20; x < width; x += 74)
            canvas.DrawRect(x, area.Bottom - 26, 42, 28, merlon);
    }

    private void Bricks(SKCanvas canvas)
    {
        using var seam = Shading.Stroke(wall.Dim(.5f).Fade(.28f), 2);
        var row = 0;
        for (var y = horizon * (recipe.Has("sky") ? .44f : .06f); y < horizon; y += 22, row++)
        {
            canvas.DrawLine(0, y, width, y, seam);
            for (var x = row % 2 * 32f; x < width; x += 64)
                canvas.DrawLine(x, y, x, y + 22, seam);
        }
    }

    private void Windows(SKCanvas canvas)
    {
        var light = Palette.Word(recipe["haze"] ?? "#FFE6B0");
        for (var x = width / 12; x < width; x += width / 6)
        {
            using var window = Curves.Blob(
                $"{x - 18},{horizon * .82f}* {x - 18},{horizon * .5f} {x},{horizon * .4f} {x + 18},{horizon * .5f} {x + 18},{horizon * .82f}*");
            using var paint = Brush.Vertical(window.TightBounds, light, light.Dim(.35f));
            canvas.DrawPath(window, paint);
            Shading.Contour(canvas, window, wall.Dim(.35f), 6);
        }
    }

    /// <summary>Rows of spectators: heads as soft dots.</summary>
    private void Stands(SKCanvas canvas)
    {
        var random = new Random(9);
        string[] clothes = ["#B8383A", "#3F6CB0", "#E0A02E", "#4C9F46", "#7A4FB0", "#F0E2C2"];
        for (var row = 0; row < 6; row++)
        {
            var y = horizon * (.16f + row * .13f);
            using var bench = Brush.Plain(wall.Dim(.1f + row % 2 * .08f));
            canvas.DrawRect(0, y, width, horizon * .14f, bench);
            for (var x = random.Next(20); x < width; x += 17 + random.Next(9))
                Spectator(canvas, x, y + 14, Colours.Mix(Colours.Hex(clothes[random.Next(clothes.Length)]), wall, .4f));
        }
        using var rail = Brush.Plain(wall.Lit(.25f));
        canvas.DrawRect(0, horizon * .9f, width, horizon * .05f, rail);
    }

    private void Spectator(SKCanvas canvas, float x, float y, SKColor clothes)
    {
        using var body = Brush.Plain(clothes);
        canvas.DrawOval(x, y + 12, 9, 8, body);
        using var head = Brush.Plain(Colours.Mix(Palette.Word("fair"), wall, .35f));
        canvas.DrawCircle(x, y, 6, head);
    }
}
