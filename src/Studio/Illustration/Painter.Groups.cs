namespace Hexbanner.Studio;

/// <summary>Nested drawings.</summary>
internal sealed partial class Painter
{
    private const float EdgeWidth = 1.8f, RimWidth = 5;
    private const float Soles = 208; // below a figure's neck

    /// <summary>The keys of a line are added to the inherited ones. A separate seed makes each copy different.</summary>
    private static Dictionary<string, string> Inner(Step step, Dictionary<string, string> keys) =>
        new(step.Options.UnionBy(keys, pair => pair.Key)) { ["seed"] = $"{step.Random.Next()}" };

    /// <summary>"put NAME x,y [scale [angle]]"; a negative single scale mirrors horizontally.</summary>
    private void Put(Step step, Dictionary<string, string> keys)
    {
        var scale = step.Words.Length > 2 ? step.Point(2) : new(1, 1);
        if (step.Words.Length > 2 && !step.Words[2].Contains(','))
            scale.Y = Math.Abs(scale.Y);
        var drawing = Illustrations.Find(step.Words[0]);
        Moved(step.Point(1), scale, step.Words.Length > 3 ? step.Point(3).X : 0, () =>
        {
            canvas.Skew(-step.Number("lean"), 0);
            if (step.Verb == "figure" || (step["haze"] ?? step["blur"] ?? step["mode"]) != null)
                Layer(step, painter => painter.Paint(drawing, Inner(step, keys)));
            else
                new Painter(canvas, light, resolution).Paint(drawing, Inner(step, keys));
        });
    }

    /// <summary>A hand at the end of an arm: "end=NAME[,scale[,scale across]]" continues a tube in its direction.</summary>
    private void PutAtEnd(Step step, string end, Dictionary<string, string> keys)
    {
        using var line = Curves.Blob(step.Knots(2), closed: false);
        using var measure = new SKPathMeasure(line);
        var (at, angle) = measure.Along(1);
        var words = end.Split(',', 2);
        var scale = Step.Pair(words.Length > 1 ? words[1] : "1");
        Moved(at, scale, angle + step.Number("turn"), () => Paint(Illustrations.Find(words[0]), Inner(step, keys)));
    }

    /// <summary>
    /// "along NAME count smallest,largest x,y ...": copies along a curve, with random offsets ("spread") and rotations ("turn").
    /// </summary>
    private void Along(Step step, Dictionary<string, string> keys)
    {
        using var line = Curves.Blob(step.Knots(3), closed: false);
        using var measure = new SKPathMeasure(line);
        SKPoint sizes = step.Point(2), spread = Step.Pair(step["spread"] ?? "0");
        var count = int.Parse(step.Words[1]);
        float Within(float reach) => step.Random.Between(-reach, reach);
        var places = Enumerable.Range(0, count)
            .Select(i => measure.Along((i + .5f) / count).At + new SKPoint(Within(spread.X), Within(spread.Y)));
        foreach (var at in places.OrderBy(p => p.Y))
        {
            var size = step.Random.Between(sizes.X, sizes.Y);
            Moved(at, new(size, size), Within(step.Number("turn")), () => Paint(Illustrations.Find(step.Words[0]), Inner(step, keys)));
        }
    }

    /// <summary>"cloth NAME width,height upper curve / lower curve": the drawing covers the area from 0,0 to that size.</summary>
    private void Hang(Step step, Dictionary<string, string> keys)
    {
        var fineness = resolution * step.Number("fine", 1);
        using var flat = SKSurface.Create(new SKImageInfo((int)(step.Point(1).X * fineness), (int)(step.Point(1).Y * fineness)));
        flat.Canvas.Scale(fineness);
        new Painter(flat.Canvas, Light.Day(flat.Canvas), fineness).Paint(Illustrations.Find(step.Words[0]), Inner(step, keys));
        using var picture = flat.Snapshot();
        var edges = string.Join(' ', step.Words[2..]).Split('/');
        using SKPath upper = Curves.Blob(edges[0], closed: false), lower = Curves.Blob(edges[1], closed: false);
        Cloth.DrawDraped(canvas, picture, upper, lower, step, light.Shadow);
    }

    /// <summary>Paints a group into a separate layer, so that it can be lit, outlined, hazed or blurred as a whole.</summary>
    private void Layer(Step step, Action<Painter> paint)
    {
        using var recorder = new SKPictureRecorder();
        var record = recorder.BeginRecording(SKRect.Inflate(canvas.DeviceClipBounds, 32, 32), useRTree: true);
        record.SetMatrix(canvas.TotalMatrix);
        paint(new Painter(record, light, resolution));
        using var group = recorder.EndRecording();
        var area = SKRectI.Ceiling(group.CullRect, outwards: true);
        if (area.Width == 0 || area.Height == 0)
            return;
        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height));
        surface.Canvas.DrawPicture(group, -area.Left, -area.Top);
        using var plain = surface.Snapshot();
        if (step.Verb == "figure")
            light.ShadeFigure(surface.Canvas, plain, area.Location, step.Number("rim", RimWidth) * resolution);
        var feet = canvas.TotalMatrix.MapPoint(0, step.Number("feet", Soles)).Y - area.Top;
        canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateTranslation(area.Left, area.Top));
        if (step["ground"] is { } fall)
            Ground(plain, feet, Step.Pair(fall));
        using var lit = surface.Snapshot();
        Lay(step, lit);
        canvas.Restore();
    }

    /// <summary>The shadow of a standing figure on the ground, as an offset for each unit of its height.</summary>
    private void Ground(SKImage figure, float feet, SKPoint fall)
    {
        using var dark = SKColorFilter.CreateBlendMode(light.Shadow.Dim(.4f).Fade(.5f), SKBlendMode.SrcIn);
        using var soft = SKImageFilter.CreateBlur(2 * resolution, 7 * resolution);
        using var paint = new SKPaint { ColorFilter = dark, ImageFilter = soft, BlendMode = SKBlendMode.Multiply };
        canvas.Save();
        canvas.Concat(new SKMatrix(1, -fall.X, fall.X * feet, 0, -fall.Y, feet + fall.Y * feet, 0, 0, 1));
        canvas.DrawImage(figure, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }

    private void Lay(Step step, SKImage group)
    {
        using var haze = step["haze"] is { } colour ? SKColorFilter.CreateBlendMode(step.Colour(colour), SKBlendMode.SrcATop) : null;
        if (step.Verb == "figure")
            Edge(group, step.Number("edge", EdgeWidth) * resolution, haze);
        var blur = step.Number("blur") * resolution;
        using var paint = new SKPaint { ColorFilter = haze, ImageFilter = blur > 0 ? SKImageFilter.CreateBlur(blur, blur) : null };
        paint.BlendMode = Mode(step, SKBlendMode.SrcOver);
        canvas.DrawImage(group, 0, 0, SKSamplingOptions.Default, paint);
    }

    /// <summary>The outline of a whole figure: its blurred silhouette, made opaque again.</summary>
    private void Edge(SKImage figure, float width, SKColorFilter? haze)
    {
        var ink = (SKColorF)Colours.Ink;
        using var solid = SKColorFilter.CreateColorMatrix(
            [0, 0, 0, 0, ink.Red, 0, 0, 0, 0, ink.Green, 0, 0, 0, 0, ink.Blue, 0, 0, 0, 4.5f, -.2f]);
        using var spread = SKImageFilter.CreateBlur(width * .62f, width * .62f);
        using var edge = SKImageFilter.CreateColorFilter(haze is null ? solid : SKColorFilter.CreateCompose(haze, solid), spread);
        using var paint = new SKPaint { ImageFilter = edge };
        canvas.DrawImage(figure, 0, 0, SKSamplingOptions.Default, paint);
    }
}
