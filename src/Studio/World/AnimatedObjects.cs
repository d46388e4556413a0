using System.Text.Json.Serialization;

namespace Hexbanner.Studio.World;

/// <summary>
/// The animated objects on the land: "Map/life.json", with positions in units from the upper left corner, y upwards. The sprites
/// are in the atlases "CityLife" and "MapLife".
/// </summary>
public sealed class AnimatedObjects
{
    /// <summary>A negative scale mirrors it.</summary>
    public sealed record Thing(string Name, float[] At, float Scale, string? Way = null);

    /// <summary>A river or waterfall along these points.</summary>
    public sealed record Stream(float[][] Points, float Width, bool Falls);

    /// <summary>Parts of objects, and the looping animations that replace them.</summary>
    private static readonly Dictionary<string, string> Loops = new() { ["smoke"] = "smoke", ["pennant"] = "flag_red", ["sail"] = "sails" };

    /// <summary>The size of the parts in the units of their animations.</summary>
    private static readonly Dictionary<string, float> Sizes = new() { ["smoke"] = .42f, ["pennant"] = -.72f, ["sail"] = 1.1f };

    /// <summary>The offset of an animated flag on its pole.</summary>
    private const float PennantDrop = 2;

    private const float StreamStep = 24;

    /// <summary>The distance between two patches of glitter on the sea, in units.</summary>
    private const int GlintWidth = 210, GlintHeight = 64;

    private readonly Plan plan;
    private readonly Waters waters;
    private readonly List<Animation> sprites =
    [
        // Tinted by the game: a highlight on flowing water, and the shadow of a cloud.
        Still("streak", 20, 8, canvas => canvas.Fill(Curves.Oval(10, 4, 8, 2), SKColors.White)),
        Still("cloud", 320, 150, DrawCloud),
    ];

    private readonly Dictionary<(string, RegionStyle, float), string> drawn = [];

    internal AnimatedObjects(Plan plan, Waters waters) => (this.plan, this.waters) = (plan, waters);

    public List<Thing> Things { get; } = [];
    public List<Thing> People { get; } = [];
    public List<Stream> Streams { get; } = [];

    [JsonIgnore]
    public IReadOnlyList<Animation> Sprites => sprites;

    public static bool IsMoving(Shape shape) => shape.Piece is { } part && Loops.ContainsKey(part.Name);

    /// <summary>An object that moves as a whole, such as a boat: "moves" defines the movement.</summary>
    internal void Add(Prop prop)
    {
        if (prop.Name == "gull")
        {
            Things.Add(new Thing("bird", Place(prop.At), prop.Scale, prop.Style.Recipe["moves"]));
            return;
        }
        if (!drawn.TryGetValue((prop.Name, prop.Style, prop.Scale), out var name))
        {
            drawn[(prop.Name, prop.Style, prop.Scale)] = name = $"{prop.Name}_{sprites.Count}";
            var area = Props.Area(prop with { At = default });
            area.Inflate(2, 2);
            var pivot = new SKPoint(-area.Left, -area.Top);
            sprites.Add(Still(
                name, (int)area.Width + 1, (int)area.Height + 1, canvas => Props.Paint(canvas, prop with { At = pivot }), pivot));
        }
        Things.Add(new Thing(name, Place(prop.At), 1, prop.Style.Recipe["moves"]));
    }

    private static Animation Still(string name, int width, int height, Action<SKCanvas> paint, SKPoint? pivot = null) =>
        new(name, [new Sprite(name, width, height, paint) { Pivot = pivot ?? new(width / 2f, height / 2f) }]);

    private static void DrawCloud(SKCanvas canvas)
    {
        using var soft = Brush.Blurred(SKColors.White, 12);
        foreach (var (x, y, rx, ry) in ((float, float, float, float)[])[(160, 75, 105, 34), (110, 84, 62, 26), (215, 66, 62, 26), (170, 54, 56, 22)])
            canvas.DrawOval(x, y, rx, ry, soft);
    }

    internal void AddParts(Prop prop)
    {
        var parts = Props.Picture(prop.Name, prop.Style, prop.Variant).Shapes.Where(IsMoving).Select(s => s.Piece!)
            .DistinctBy(p => (p.Name, MathF.Round(p.Place.TransX), MathF.Round(p.Place.TransY)));
        foreach (var (name, place) in parts)
        {
            var at = place.MapPoint(default);
            var size = place.Size() * Math.Abs(prop.Scale);
            var shift = name == "pennant" ? -PennantDrop * size : 0;
            Things.Add(new Thing(Loops[name], Place(prop.At.Plus(at.X * prop.Scale, at.Y * Math.Abs(prop.Scale) + shift)), Sizes[name] * size));
        }
    }

    internal void AddPeople(Mark mark)
    {
        mark.Line.Read(() => Creatures.Recipe(mark.Name), "a creature");
        People.AddRange(mark.Knots.Select(k => new Thing(mark.Name, Place(k.At), mark.Size)));
    }

    internal void AddRiver(Mark mark) =>
        Streams.Add(new Stream([.. mark.Walk(StreamStep).Select(Place)], mark.Size, Falls: false));

    internal void AddFall(Mark mark, (SKPoint Top, SKPoint Foot) drop)
    {
        Streams.Add(new Stream([Place(drop.Top.Plus(0, -7)), Place(drop.Foot.Plus(0, 4))], mark.Size, Falls: true));
        Things.Add(new Thing("ripple", Place(drop.Foot.Plus(0, 8)), mark.Size / 34));
    }

    /// <summary>Glitter on the water, wherever the area is large enough.</summary>
    internal void AddGlints()
    {
        for (var x = 0; x < plan.Chart.Width; x += GlintWidth)
            for (var y = 0; y < plan.Chart.Height; y += GlintHeight)
            {
                var random = LandDrawing.RandomAt(new(x, y));
                var at = new SKPoint(x + random.Next(GlintWidth), y + random.Next(GlintHeight));
                var size = plan.Depth(at.Y);
                if (new[] { -52, 0, 52 }.All(side =>
                    waters.Sea.Contains(at.X + side * size, at.Y - 10) && waters.Sea.Contains(at.X + side * size, at.Y + 10)))
                    Things.Add(new Thing("glints", Place(at), size));
            }
        foreach (var lake in plan["lake"].Where(m => !m.Style.Has("hot")))
        {
            var (x, y) = (lake.Knots.Average(k => k.At.X), lake.Knots.Average(k => k.At.Y));
            Things.Add(new Thing("glints", Place(new(x, y)), .7f * plan.Depth(y)));
            Things.Add(new Thing("ripple", Place(new(x + 24, y + 8)), .7f * plan.Depth(y)));
        }
    }

    private static float[] Place(SKPoint at) => [MathF.Round(at.X, 1), MathF.Round(-at.Y, 1)];
}
