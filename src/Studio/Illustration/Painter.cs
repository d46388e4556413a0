namespace Hexbanner.Studio;

/// <summary>Executes the lines of an illustration on a canvas. The resolution is in pixels per unit of the whole image.</summary>
internal sealed partial class Painter(SKCanvas canvas, Light light, float resolution)
{
    private const string Syntax = "the lines that docs/illustrations.md describes";
    private const float InkWidth = 1.55f;
    private const float Margin = 40; // the farthest that borders and blurs reach

    private static readonly string[] Finishes = ["ink", "metal", "soft", "flat"];

    private static readonly Dictionary<string, SKBlendMode> Modes = new()
    {
        ["screen"] = SKBlendMode.Screen,
        ["multiply"] = SKBlendMode.Multiply,
        ["overlay"] = SKBlendMode.Overlay,
        ["erase"] = SKBlendMode.DstOut,
        ["behind"] = SKBlendMode.DstOver,
    };

    /// <summary>
    /// The line width grows more slowly than the scale, so that near and far figures have a similar line style.
    /// </summary>
    private float Pen => InkWidth / MathF.Sqrt(canvas.TotalMatrix.Size() / resolution);

    public void Paint(Section drawing, Dictionary<string, string> keys)
    {
        var lines = drawing.Lines;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var inside = lines.Skip(i + 1).TakeWhile(l => l.Text.StartsWith("in ", StringComparison.Ordinal)).ToList();
            i += inside.Count;
            Do(line, keys, drawing.Kind == "part" ? "ink" : "flat", inside);
        }
    }

    private void Do(RecipeLine line, Dictionary<string, string> keys, string finish, List<RecipeLine> inside) => line.Read(() =>
    {
        if (line.Text[0] == '?' && !keys.ContainsKey(line.Words[0][1..]))
            return;
        var step = new Step(line, keys);
        switch (step.Verb)
        {
            case "set": step.Options.ToList().ForEach(option => keys.TryAdd(option.Key, option.Value)); break;
            case "like": Paint(Illustrations.Find(step.Words[0]), keys); break;
            case "light": light = Light.Of(step, canvas); break;
            case "put" or "figure": Put(step, keys); break;
            case "along": Along(step, keys); break;
            case "cloth": Hang(step, keys); break;
            case "glow": Glow(step); break;
            default: Shape(step, keys, step.Verb is "pen" or "line" or "stitch" ? "flat" : finish, inside); break;
        }
    }, Syntax);

    private void Shape(Step step, Dictionary<string, string> keys, string finish, List<RecipeLine> inside)
    {
        var outline = Outlines.ByVerb.GetValueOrDefault(step.Verb)
            ?? throw RecipeError.Unknown("shape", step.Verb, Outlines.ByVerb.Keys);
        using var path = outline(step);
        if (step.Words[0].Split(':') is [_, var own])
            finish = Finishes.Contains(own) ? own : throw RecipeError.Unknown("finish", own, Finishes);
        if (step.Verb == "limb")
            Join(step, path, () => Surface(step, keys, path, finish, inside));
        else
            Surface(step, keys, path, finish, inside);
        if (step["end"] is { } end)
            PutAtEnd(step, end, keys);
    }

    private void Surface(Step step, Dictionary<string, string> keys, SKPath path, string finish, List<RecipeLine> inside)
    {
        if (canvas.QuickReject(SKRect.Inflate(path.Bounds, Margin, Margin)))
            return;
        var colours = step.Words[0].Split(':')[0].Split('>').Select(step.Colour).ToArray();
        if (step["border"]?.Split(',') is [var colour, var width])
            Shading.Contour(canvas, path, step.Colour(colour), Curves.Number(width) * 2);
        if (finish is "ink" or "metal")
        {
            light.CastShadow(canvas, path);
            light.DrawOutline(canvas, path, colours[0], Pen);
        }
        using var paint = Fill(step, path.TightBounds, colours);
        canvas.DrawPath(path, paint);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        Textures.Mark(canvas, path.TightBounds, step, colours[0]);
        inside.ForEach(line => Do(line, keys, "flat", []));
        if (finish != "flat")
            light.Model(canvas, path, step.Number("shade", finish == "soft" ? .6f : 1), finish == "metal");
        canvas.Restore();
    }

    /// <summary>
    /// Connects a limb to its body without a visible edge: it is painted completely behind the body, and in front of it with its
    /// root faded out.
    /// </summary>
    private void Join(Step step, SKPath path, Action paint)
    {
        SKPoint root = step.Point(2), joint = step.Point(3);
        var reach = Curves.Number(step.Words[1].Split(',')[0]);
        using var shoulder = Curves.Oval(root.X, root.Y, reach, reach);
        using var free = path.Op(shoulder, SKPathOp.Difference);
        light.CastShadow(canvas, free ?? path);
        var area = SKRect.Inflate(path.Bounds, 8, 8);
        using var behind = new SKPaint { BlendMode = SKBlendMode.DstOver };
        canvas.SaveLayer(area, behind);
        paint();
        canvas.Restore();
        canvas.SaveLayer(area, null);
        paint();
        var behindRoot = root + SKPoint.Normalize(root - joint).Times(reach * .4f);
        using var fade = Brush.Radial(behindRoot, reach, SKColors.Black, SKColors.Black, SKColors.Empty);
        fade.BlendMode = SKBlendMode.DstOut;
        canvas.DrawRect(area, fade);
        canvas.Restore();
    }

    private static SKPaint Fill(Step step, SKRect bounds, SKColor[] colours)
    {
        var paint = colours.Length == 1 ? Brush.Plain(colours[0])
            : step.Verb == "rays" ? Brush.Radial(step.Point(1), step.Point(2).X, colours)
            : step["run"] == "across" ? Brush.Horizontal(bounds, colours) : Brush.Vertical(bounds, colours);
        if (step.Number("blur") is > 0 and var blur)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        paint.BlendMode = Mode(step, SKBlendMode.SrcOver);
        return paint;
    }

    private static SKBlendMode Mode(Step step, SKBlendMode otherwise) =>
        step["mode"] is not { } name ? otherwise
            : Modes.TryGetValue(name, out var mode) ? mode
            : throw RecipeError.Unknown("mode", name, Modes.Keys);

    private void Glow(Step step)
    {
        var colour = step.Colour(step.Words[0]);
        float[] fall = [1, .62f, .3f, .1f, 0];
        using var paint = Brush.Radial(default, 1, [.. fall.Select(share => colour.Fade(share * colour.Alpha / 255))]);
        paint.BlendMode = Mode(step, SKBlendMode.Screen);
        Moved(step.Point(1), step.Point(2), 0, () => canvas.DrawCircle(0, 0, 1, paint));
    }

    private void Moved(SKPoint at, SKPoint scale, float angle, Action draw)
    {
        canvas.Save();
        canvas.Translate(at);
        canvas.RotateDegrees(angle);
        canvas.Scale(scale);
        draw();
        canvas.Restore();
    }
}
