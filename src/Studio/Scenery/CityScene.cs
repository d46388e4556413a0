namespace Hexbanner.Studio;

/// <summary>The layout of the city, as defined by city.txt. x is relative to the centre, y to the upper edge.</summary>
public static class CityScene
{
    public const int Width = 1920, Height = 768;
    public const float Scale = 1.5f;

    /// <summary>The height of the front layer, which is empty above.</summary>
    private const int FrontHeight = 184;

    private static readonly Dictionary<string, List<RecipeLine>> Sections =
        RecipeFiles.Sections("scenery/city/city.txt").ToDictionary(s => s.Name, s => s.Lines);

    public static readonly IReadOnlyList<CityButton> Buttons = [.. Sections["buttons"].Select(line => new CityButton(line))];

    private static readonly Lazy<CityLayer> BackLayer = new(() => new(Sections["back"])), FrontLayer = new(() => new(Sections["front"]));

    public static CityLayer Back => BackLayer.Value;
    private static CityLayer Front => FrontLayer.Value;

    /// <summary>The lower edge of the front layer, with everything painted on it.</summary>
    public static SKImage CutFront()
    {
        var whole = Front.Image;
        var cut = (int)((Height - FrontHeight) * Scale);
        using var above = SKBitmap.FromImage(whole.Subset(SKRectI.Create(whole.Width, cut)));
        return above.Pixels.All(pixel => pixel.Alpha == 0)
            ? whole.Subset(new SKRectI(0, cut, whole.Width, whole.Height))
            : throw new RecipeError($"the front of the city is higher than {FrontHeight} units");
    }

    /// <summary>The positions for the game: units from the centre of the image, y upwards.</summary>
    public static object Places => new
    {
        Size = new[] { Width, Height },
        FrontHeight,
        Buttons = Buttons.ToDictionary(b => b.Name, b => new
        {
            At = InWorld(b.At),
            Plate = InWorld(b.Spot("plate")),
            Mark = InWorld(b.Spot("mark")),
            Tap = new[] { InWorld(b.TapArea.Location), InWorld(b.TapArea.Location + b.TapArea.Size) },
            Movers = InWorld(b.Movers()),
        }),
        Movers = InWorld(Back.Movers),
        Friends = InWorld(People("friends")),
        Extras = InWorld(People("extras")),
    };

    /// <summary>Characters that can be tapped ("friends"), or decorative ones ("extras").</summary>
    public static IEnumerable<Mover> People(string section) => Sections[section].Select(line => line.Read(
        () => new Mover(line.Words[0], Curves.Point(line.Words[1]), Curves.Number(line.Words[2])),
        "NAME x,y scale"));

    /// <summary>Each line has its own random seed, so that changing it doesn't affect the others.</summary>
    public static int Seed(RecipeLine line) => line.Text.Aggregate(17, (seed, letter) => seed * 31 + letter);

    /// <summary>The centre of the city with all buildings unlocked, as a static image for a scene.</summary>
    public static void Paint(SKCanvas canvas)
    {
        var whole = SKRect.Create((Scenes.Width - Width) / 2f, 0, Width, Height);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        canvas.DrawImage(Back.Image, whole, smooth);
        void Put(Sprite sprite, SKPoint at, float scale) => Kit.At(
            canvas, whole.MidX + at.X - sprite.Pivot.X * scale, at.Y - sprite.Pivot.Y * scale, scale, () => sprite.Paint(canvas));
        foreach (var button in Buttons)
            Put(button.Sprite(locked: false), button.At, 1);
        foreach (var mover in Back.Movers.Concat(Buttons.SelectMany(b => b.Movers())))
            Put(CityLife.All.First(a => a.Name == mover.Name).Frames[0], mover.At, mover.Scale);
        canvas.DrawImage(Front.Image, whole, smooth);
    }

    private static float[]? InWorld(SKPoint? at) => at is { } p ? [MathF.Round(p.X), MathF.Round(Height / 2f - p.Y)] : null;

    private static IEnumerable<object> InWorld(IEnumerable<Mover> movers) =>
        movers.Select(m => new { m.Name, At = InWorld(m.At), Scale = MathF.Round(m.Scale, 2) });
}
