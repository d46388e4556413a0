namespace Hexbanner.Studio;

/// <summary>Patterns that fill a shape. They lighten or darken whatever is below, clipped to the shape.</summary>
internal static class Textures
{
    public static void Mark(SKCanvas canvas, SKRect area, Step step, SKColor colour)
    {
        if (step.Verb == "limb")
            Creases(canvas, step.Point(2), step.Point(3), step.Point(4), colour);
        if (step["grain"] != null)
            Grain(canvas, area, step.Number("grain"), step.Random);
        if (step["dabs"] is { } dab)
            Dabs(canvas, area, Step.Pair(dab), step.Random);
        if (step["bricks"] is { } brick)
            Courses(canvas, area, Step.Pair(brick), .12f, step.Random);
        if (step["tiles"] is { } tile)
            Courses(canvas, area, Step.Pair(tile), .42f, step.Random);
    }

    private static SKColor Tone(Random random, float most) =>
        (random.Next(2) == 0 ? Colours.Cream : Colours.Ink).Fade(random.Between(.2f, 1) * most);

    /// <summary>The folds of a sleeve at the inside of its joint.</summary>
    private static void Creases(SKCanvas canvas, SKPoint root, SKPoint joint, SKPoint end, SKColor colour)
    {
        var inwards = SKPoint.Normalize(SKPoint.Normalize(root - joint) + SKPoint.Normalize(end - joint));
        using var paint = Brush.Plain(colour.Line().Fade(.7f));
        foreach (var tip in new[] { joint.Towards(root, .16f), joint.Towards(end, .14f) })
        {
            using var crease = Curves.Tube([new(joint + inwards.Times(20), true), new(tip, true)], 3.4f, 2.2f, 0);
            canvas.DrawPath(crease, paint);
        }
    }

    /// <summary>The texture of paper.</summary>
    private static void Grain(SKCanvas canvas, SKRect area, float strength, Random random)
    {
        const int Side = 128;
        using var specks = new SKBitmap(Side, Side);
        specks.Pixels = [.. Enumerable.Range(0, Side * Side).Select(_ => Tone(random, strength))];
        using var paper = specks.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKMatrix.CreateScale(1.3f, 1.3f));
        using var paint = new SKPaint { Shader = paper, BlendMode = SKBlendMode.Overlay };
        canvas.DrawRect(area, paint);
    }

    /// <summary>Brush strokes.</summary>
    private static void Dabs(SKCanvas canvas, SKRect area, SKPoint size, Random random)
    {
        using var paint = Brush.Plain(default);
        paint.BlendMode = SKBlendMode.Overlay;
        for (var i = 0; i < area.Width * area.Height / (size.X * size.Y * 5); i++)
        {
            paint.Color = Tone(random, .13f);
            var scale = random.Between(.4f, 1.3f);
            canvas.DrawOval(random.Between(area.Left, area.Right), random.Between(area.Top, area.Bottom), size.X * scale, size.Y * scale, paint);
        }
    }

    /// <summary>Irregular rows of stones, planks or roof tiles.</summary>
    private static void Courses(SKCanvas canvas, SKRect area, SKPoint size, float round, Random random)
    {
        using var face = Brush.Plain(default);
        face.BlendMode = SKBlendMode.Overlay;
        var gap = Math.Min(size.X, size.Y) * .05f;
        using var joint = Shading.Stroke(Colours.Ink.Fade(.2f), gap * 1.7f);
        using var shine = Brush.Plain(Colours.Cream.Fade(.3f));
        shine.BlendMode = SKBlendMode.Overlay;
        for (var y = area.Top; y < area.Bottom; y += size.Y)
            for (float x = area.Left - random.Between(0, size.X), width; x < area.Right; x += width)
            {
                width = size.X * random.Between(.75f, 1.3f);
                var stone = SKRect.Create(x + gap, y + random.Between(0, gap * 2), width - gap * 2, size.Y - gap * 2);
                var radius = Math.Min(size.X, size.Y) * round * 1.3f;
                face.Color = Tone(random, .2f);
                canvas.DrawRoundRect(stone, radius, radius, face);
                if (gap * canvas.TotalMatrix.Size() < .4f)
                    continue; // too far away for joints
                canvas.DrawRoundRect(stone, radius, radius, joint);
                canvas.DrawRect(stone.Left + radius, stone.Top + gap * 1.4f, stone.Width - radius * 2, gap * 1.5f, shine);
            }
    }
}
