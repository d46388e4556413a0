namespace Hexbanner.Studio;

/// <summary>A clickable building of the city. It is a separate sprite, and only clickable objects have a dark outline.</summary>
public sealed class CityButton(RecipeLine line)
{
    private const float Outline = 1.7f, Halo = 3.5f, Margin = 16, Scale = CityScene.Scale;

    private readonly Recipe keys = new(line);

    public string Name => keys.Name;
    public SKPoint At => Curves.Point(keys.Plan);
    public float Size => keys.Number("size", 1);
    public bool CanLock => keys.Has("locks");

    /// <summary>A position that a key defines as an offset from the pivot.</summary>
    public SKPoint? Spot(string key) => keys[key] is { } offset ? At + Curves.Point(offset) : null;

    public SKRect TapArea => Spot("from") is { } from && Spot("to") is { } to
        ? new(from.X, from.Y, to.X, to.Y)
        : throw new RecipeError("a button needs from=x,y and to=x,y") { Line = line };

    public Model Build(bool locked) => line.Read(
        () => Model.Of(Name, new Recipe(line.Text + (locked ? " locked" : "")), CityScene.Seed(line), inked: true),
        "NAME x,y key=value ...");

    public IEnumerable<Mover> Movers() => Build(locked: false).Movers.Select(mover => mover.Placed(At, Size));

    public Sprite Sprite(bool locked)
    {
        var model = Build(locked);
        var area = SKRectI.Ceiling(SKRect.Inflate(SKMatrix.CreateScale(Size, Size).MapRect(model.Bounds), Margin, Margin), outwards: true);
        return new Sprite(locked ? $"{Name}_stone" : Name, area.Width, area.Height, canvas => Paint(canvas, model, area, locked))
        {
            Pivot = new(-area.Left, -area.Top),
        };
    }

    /// <summary>The outline is the silhouette in a dark colour, painted several times in a circle behind the model.</summary>
    private void Paint(SKCanvas canvas, Model model, SKRectI area, bool locked)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(area.Width * Scale) + 1, (int)(area.Height * Scale) + 1));
        surface.Canvas.Scale(Scale);
        Kit.At(surface.Canvas, -area.Left, -area.Top, Size, () => model.Paint(surface.Canvas));
        using var body = surface.Snapshot();
        canvas.Save();
        canvas.Scale(1 / Scale);
        using var halo = new SKPaint
        {
            ImageFilter = SKImageFilter.CreateDropShadowOnly(0, -3, Halo * Scale, Halo * Scale, Colours.Cream),
        };
        using var ink = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colours.Ink.Lit(locked ? .08f : 0), SKBlendMode.SrcIn) };
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        if (!locked)
            canvas.DrawImage(body, 0, 0, smooth, halo);
        for (var angle = 0f; angle < MathF.Tau; angle += MathF.Tau / 12)
            canvas.DrawImage(body, MathF.Cos(angle) * Outline * Scale, MathF.Sin(angle) * Outline * Scale, smooth, ink);
        canvas.DrawImage(body, 0, 0, smooth);
        canvas.Restore();
        if (!locked)
            Kit.At(canvas, -area.Left, -area.Top, Size, () => model.PaintLights(canvas));
    }
}
