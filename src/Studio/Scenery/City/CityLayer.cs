namespace Hexbanner.Studio;

/// <summary>One background layer of the city, from its section of city.txt.</summary>
public sealed class CityLayer
{
    private const string Syntax = "see the first lines of city.txt";
    private static readonly string[] Houses = ["house_gable", "house_long", "house_tall", "house_gable", "house_wing", "house_turret"];
    private static readonly string[] Roofs = ["#C2694A", "#B85C4A", "#CF8552", "#A85F52", "#6F86A0", "#C77A4E", "#8A6F86"];
    private static readonly string[] Walls = ["#F0DDB8", "#EBCB9C", "#E9C3AC", "#DAD6BC", "#F2E4CA"];

    private readonly SKSurface surface =
        SKSurface.Create(new SKImageInfo((int)(CityScene.Width * CityScene.Scale), (int)(CityScene.Height * CityScene.Scale)));
    private readonly SKCanvas canvas;

    public CityLayer(IEnumerable<RecipeLine> lines)
    {
        canvas = surface.Canvas;
        canvas.Scale(CityScene.Scale);
        canvas.Translate(CityScene.Width / 2f, 0);
        foreach (var line in lines)
            line.Read(() => Repeat([.. line.Words.Where(w => !w.Contains('='))], new Recipe(line), CityScene.Seed(line)), Syntax);
        Image = surface.Snapshot();
    }

    public SKImage Image { get; }
    public List<Mover> Movers { get; } = [];

    private void Repeat(string[] words, Recipe keys, int seed)
    {
        if (words[0][0] != 'x')
        {
            Add(words, keys, seed);
            return;
        }
        var step = Curves.Point(words[1]);
        for (var i = 0; i < int.Parse(words[0][1..]); i++)
            Kit.At(canvas, step.X * i, step.Y * i, 1, () => Add(words[2..], keys, seed + i));
    }

    private void Add(string[] words, Recipe keys, int seed)
    {
        var random = new Random(seed);
        var (land, leaves) = (new Landscape(surface, random), new Foliage(canvas, random));
        SKColor Colour() => keys.Colour(words[1]);
        SKPoint At() => Curves.Point(words[2]);
        float Size() => Curves.Number(words[3]);
        SKPath Area(bool closed = true) => Curves.Blob(string.Join(' ', words[2..]), closed);
        SKColor? bloom = keys["bloom"] is { } petals ? keys.Colour(petals) : null;
        var veil = keys["veil"] is { } tint ? keys.Colour(tint) : default;
        var blend = keys.Has("multiply") ? SKBlendMode.Multiply : keys.Has("overlay") ? SKBlendMode.Overlay : SKBlendMode.SrcOver;
        switch (words[0])
        {
            case "wash": land.Wash(Area(), [.. words[1].Split('/').Select(keys.Colour)]); break;
            case "shade": canvas.FillPath(Area(), Colour(), keys.Number("blur", 20), blend); break;
            case "glow": land.Glow(At(), Size(), Colour(), blend); break;
            case "cloud": land.Cloud(At(), Size(), Colour()); break;
            case "peak": land.Peak(At(), Size(), Colour()); break;
            case "lawn": land.Lawn(Area(), Colour()); break;
            case "fields": land.Fields(Curves.Blob(string.Join(' ', words[1..]))); break;
            case "paving": land.Paving(Area(), Curves.Point(keys["centre"] ?? "0,0"), Colour()); break;
            case "water": land.Water(Area(closed: false), Colour()); break;
            case "road": Road(Curves.Knots(string.Join(' ', words[2..])), Curves.Point(keys["width"] ?? "8,8"), Colour()); break;
            case "tree": leaves.Tree(At(), Size(), Colour(), keys.Number("slim", 1), bloom); break;
            case "bush": leaves.Crown(Around(At(), Curves.Point(words[3])), Colour(), bloom); break;
            case "ivy": leaves.Ivy(At(), Curves.Point(words[3]), Colour(), bloom); break;
            case "grain": land.Grain(); break;
            case "wood":
                var size = keys.Number("size", 30);
                land.Scatter(Area(), size * size * .22f, p => leaves.Tree(
                    p, size * random.Between(.7f, 1.2f), Foliage.Tone(Colour(), random.Between(-.25f, .3f)),
                    slimness: random.Next(5) == 0 ? 2.4f : 1));
                break;
            case "wall":
                var wall = new Model(seed, inked: false);
                wall.Rampart(Finish.Read(words[1], keys), Area(closed: false), keys);
                Stand(wall, default, 1, veil);
                break;
            case "bunting":
                var line = new Model(seed, inked: false);
                line.Bunting(Colour(), keys.Number("size", 7), At(), Curves.Point(words[3]));
                Stand(line, default, 1, veil);
                break;
            case "model": Stand(Model.Of(words[1], keys, seed), At(), Size(), veil); break;
            case "street": Street(Area(closed: false), Curves.Number(words[1]), veil, random); break;
            case "put": Put(words[1], At(), Size(), keys); break;
            case "moves": Movers.Add(new(CityLife.Checked(words[1]), At(), Size())); break;
            case "shadows":
                foreach (var button in CityScene.Buttons.Where(b => words.Contains(b.Name)))
                    Kit.At(canvas, button.At.X, button.At.Y, button.Size, () => button.Build(locked: false).PaintShadow(canvas));
                break;
            default: throw new RecipeError($"no \"{words[0]}\"; allowed: {Syntax}");
        }
    }

    private static SKRect Around(SKPoint at, SKPoint half) => new(at.X - half.X, at.Y - half.Y, at.X + half.X, at.Y + half.Y);

    private void Stand(Model model, SKPoint at, float size, SKColor veil)
    {
        Kit.At(canvas, at.X, at.Y, size, () =>
        {
            model.PaintShadow(canvas);
            model.Paint(canvas, veil, rim: size > 1);
            model.PaintLights(canvas);
        });
        Movers.AddRange(model.Movers.Select(mover => mover.Placed(at, size)));
    }

    /// <summary>Random houses along a line, with some trees between them.</summary>
    private void Street(SKPath line, float size, SKColor veil, Random random)
    {
        using var measure = new SKPathMeasure(line);
        var green = Colours.Mix(Colours.Hex("#5E9448"), veil, veil.Alpha / 255f);
        string Any(string[] choice) => choice[random.Next(choice.Length)];
        for (var along = 0f; along <= measure.Length; along += size * random.Between(66, 88))
        {
            var at = measure.GetPosition(along) + new SKPoint(0, random.Between(-9, 9) * size);
            var turn = random.Next(4) == 0 ? -random.Next(18, 30) : random.Next(18, 38);
            var keys = new Recipe($"house model c1={Any(Roofs)} c2={Any(Walls)} turn={turn} grain={(size < .45f ? 1.6 : 1.2)}");
            Stand(Model.Of(Any(Houses), keys, random.Next()), at, size * random.Between(.88f, 1.1f), veil);
            if (random.Next(3) == 0)
                new Foliage(canvas, random).Tree(at + new SKPoint(-40 * size, 22 * size), 85 * size, green, random.Next(1, 3));
        }
    }

    private void Road(List<Knot> knots, SKPoint width, SKColor colour)
    {
        using var road = Curves.Tube(knots, width.X, (width.X + width.Y) * .4f, width.Y);
        Shading.Contour(canvas, road, colour.In(-.6f).Fade(.5f), 2);
        canvas.FillPath(road, colour);
    }

    private void Put(string name, SKPoint at, float size, Recipe keys)
    {
        var detail = Model.Detail(name, keys);
        var half = detail.Bounds().Width * Math.Abs(size) / 2;
        using var shadow = Curves.Oval(at.X - half * .4f, at.Y, half * 1.1f, half * .25f);
        if (!keys.Has("aloft"))
            canvas.FillPath(shadow, Daylight.Shadow.Fade(.3f), 1.2f);
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(size, Math.Abs(size));
        Model.PaintScenery(canvas, detail, 1 / Math.Abs(size));
        canvas.Restore();
    }
}
