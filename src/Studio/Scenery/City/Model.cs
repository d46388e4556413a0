using System.Numerics;

namespace Hexbanner.Studio;

/// <summary>
/// A building made of solids and flat details; the format is described in models.txt. The origin is the centre of its ground.
/// </summary>
public sealed partial class Model
{
    private const string Syntax = "block|roof|gable colour[:material] x,y,z w,h,d, round|bowl colour[:material] x,y,z r,y r,y ..., " +
        "front|left|right DETAIL u,v [scale], put DETAIL x,y,z [scale], pole|bunting colour width x,y,z ..., " +
        "leaves|ivy colour x,y,z rx,ry, light colour x,y,z radius, moves SPRITE x,y,z [scale], use MODEL x,y,z [scale], petrify";

    private static readonly Dictionary<string, List<RecipeLine>> Book =
        RecipeFiles.Sections("scenery/city/models.txt").ToDictionary(s => s.Name, s => s.Lines);

    public static readonly ShapeBook Details = new(ShapeBook.All.Entries.Concat(RecipeFiles.Sections("scenery/city/details.txt")));

    private readonly List<Action<SKCanvas>> steps = [], lights = [];
    private readonly List<SKPoint[]> shadows = [], footprints = [];
    private readonly Random random;
    private readonly bool inked;
    private readonly float phase;

    public Model(int seed, bool inked)
    {
        random = new Random(seed);
        phase = random.Between(0, 6);
        this.inked = inked;
    }

    public SKRect Bounds { get; private set; }
    public List<Mover> Movers { get; } = [];

    public static Model Of(string name, Recipe recipe, int seed, bool inked = false)
    {
        var model = new Model(seed, inked);
        model.Add(name, Turn(recipe.Number("turn", 0)), recipe);
        return model;
    }

    /// <summary>Solids shade what was painted before them, so the model needs a separate layer. A veil tints all of it.</summary>
    public void Paint(SKCanvas canvas, SKColor veil = default, bool rim = true)
    {
        using var layer = new SKPaint { ImageFilter = rim ? Daylight.Rim(1.9f) : null };
        canvas.SaveLayer(SKRect.Inflate(Bounds, 8, 8), layer);
        steps.ForEach(step => step(canvas));
        using var sun = Brush.Radial(
            new(Bounds.Right, Bounds.Top), float.Hypot(Bounds.Width, Bounds.Height), Colours.Hex("#FFD98A").Fade(.2f),
            Colours.Hex("#FFD98A").Fade(.03f), Daylight.Shadow.Fade(.02f), Daylight.Shadow.Fade(.17f));
        sun.BlendMode = SKBlendMode.SrcATop;
        canvas.DrawPaint(sun);
        canvas.DrawColor(veil, SKBlendMode.SrcATop);
        canvas.Restore();
    }

    public void PaintLights(SKCanvas canvas) => lights.ForEach(light => light(canvas));

    public void PaintShadow(SKCanvas canvas)
    {
        using var all = Curves.Build(path => shadows.ForEach(shadow => path.AddPoly(shadow)));
        using var near = Curves.Build(path => footprints.ForEach(outline => path.AddPoly(outline, close: false)));
        using var contact = Shading.Stroke(Daylight.Shadow.Fade(.42f), 11);
        contact.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f);
        canvas.FillPath(all, Daylight.Shadow.Fade(.47f), 1);
        canvas.DrawPath(near, contact);
    }

    private static Matrix4x4 Turn(float degrees) => Matrix4x4.CreateRotationY(float.DegreesToRadians(degrees));

    private static float[] Numbers(string text) => [.. text.Split(',').Select(Curves.Number)];

    private static Vector3 Vector(string text) => new(Numbers(text));

    private void Add(string name, Matrix4x4 frame, Recipe recipe)
    {
        foreach (var line in Book.GetValueOrDefault(name) ?? throw RecipeError.Unknown("model", name, Book.Keys))
            line.Read(() => Add(line.Words, frame, recipe), Syntax);
    }

    private void Add(string[] words, Matrix4x4 frame, Recipe recipe, Vector3 shift = default)
    {
        if (words[0][0] == '?')
        {
            if (recipe.Has(words[0].TrimStart('?', '!')) != (words[0][1] == '!'))
                Add(words[1..], frame, recipe);
        }
        else if (words[0][0] == 'x')
        {
            for (var i = 0; i < int.Parse(words[0][1..]); i++)
                Add(words[2..], frame, recipe, Vector(words[1].Count(',') == 1 ? words[1] + ",0" : words[1]) * i);
        }
        else
        {
            var inherited = recipe.Values.Where(v => v.Key != "turn").Select(v => $"{v.Key}={v.Value}");
            var keys = new Recipe($"line model {string.Join(' ', inherited.Concat(words.Where(w => w.Contains('='))))}");
            Line([.. words.Where(w => !w.Contains('='))], Matrix4x4.CreateTranslation(shift) * frame, keys, shift);
        }
    }

    private void Line(string[] words, Matrix4x4 frame, Recipe keys, Vector3 shift)
    {
        Matrix4x4 Local() => Turn(keys.Number("turn", 0)) * Matrix4x4.CreateTranslation(Vector(words[2])) * frame;
        SKPoint At(string text) => Facet.Project(Bent(Vector(text), frame));
        float Scale(float otherwise) => words.Length > 3 ? Curves.Number(words[3]) : otherwise;
        var size = new Vector3(frame.M11, frame.M12, frame.M13).Length();
        switch (words[0])
        {
            case "block": Block(Finish.Read(words[1], keys), Local(), Vector(words[3]), keys); break;
            case "roof": Roof(Finish.Read(words[1], keys), Local(), Vector(words[3]), keys, across: false); break;
            case "gable": Roof(Finish.Read(words[1], keys), Local(), Vector(words[3]), keys, across: true); break;
            case "round" or "bowl":
                Round(Finish.Read(words[1], keys), Local(), string.Join(' ', words[3..]), keys, inside: words[0] == "bowl");
                break;
            case "front" or "right" or "left":
                Decal(words[0], Detail(words[1], keys), Curves.Point(words[2]) + new SKPoint(shift.X, shift.Y), Scale(.5f));
                break;
            case "put": Put(Detail(words[1], keys), Bent(Vector(words[2]), frame), Scale(.5f) * size, keys.Number("tilt", 0)); break;
            case "pole":
                Pole(keys.Colour(words[1]), Curves.Number(words[2]) * size, [.. words[3..].Select(w => Bent(Vector(w), frame))]);
                break;
            case "bunting": Bunting(keys.Colour(words[1]), Curves.Number(words[2]), At(words[3]), At(words[4])); break;
            case "leaves": Leaves(keys.Colour(words[1]), At(words[2]), Curves.Point(words[3]), keys["bloom"]); break;
            case "ivy": Ivy(keys.Colour(words[1]), At(words[2]), Curves.Point(words[3]), keys["bloom"]); break;
            case "light": Light(keys.Colour(words[1]), At(words[2]), Scale(30)); break;
            case "moves": Movers.Add(new(CityLife.Checked(words[1]), At(words[2]), Scale(1) * size)); break;
            case "petrify": Petrify(); break;
            case "use": Add(words[1], Matrix4x4.CreateScale(Scale(1)) * Local(), keys); break;
            default: throw new RecipeError($"no \"{words[0]}\"; allowed: {Syntax}");
        }
    }

    /// <summary>Slightly deforms all walls, so that buildings look hand-drawn.</summary>
    private Vector3 Bent(Vector3 local, Matrix4x4 frame)
    {
        var p = Vector3.Transform(local, frame);
        return p + new Vector3(MathF.Sin(p.Y * .03f + phase) * 2 + p.X * p.Y * .0005f, MathF.Sin(p.X * .045f + phase * 2) * 1.3f, 0);
    }

    private void Cover(SKRect area) => Bounds = Bounds.IsEmpty ? area : SKRect.Union(Bounds, area);
}

/// <summary>The colour and the material of a solid.</summary>
public sealed record Finish(SKColor Colour, string Material, float Grain)
{
    public static Finish Read(string text, Recipe keys)
    {
        var words = text.Split(':');
        var material = words.Length > 1 ? words[1] : "plain";
        return Masonry.Materials.Contains(material)
            ? new(keys.Colour(words[0]), material, keys.Number("grain", 1))
            : throw RecipeError.Unknown("material", material, Masonry.Materials);
    }
}
