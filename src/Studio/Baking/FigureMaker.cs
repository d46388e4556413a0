namespace Hexbanner.Studio;

/// <summary>
/// Creatures and heroes as parts on joints with the names of their clips. Nothing is drawn frame by frame: the game moves the parts
/// by the motions.
/// </summary>
public sealed class FigureMaker : Maker
{
    const int AtlasWidth = 512;
    const float HeroScale = 1.5f; // heroes are shown large in their windows

    public override string[] Sources => Pictures.Sources;

    public override IEnumerable<Action> Checks() => ProofReader.Jobs();

    public override IEnumerable<Action> Jobs(Output output) =>
    [
        () => output.WriteJson("Figures/motions.json", Clips.AllMotions.Select(Describe)),
        .. Creatures.Common.Select(r => (Action)(() => Creature(output, r))),
        .. Creatures.Heroes.Select(r => (Action)(() => Hero(output, r))),
    ];

    static void Creature(Output output, Recipe recipe)
    {
        Figure(output, recipe, 1);
        output.WriteJson($"CreaturesSwf/default/{recipe.Name}.json", new
        {
            ClassName = recipe.Name,
            Animations = Clips.Of(recipe).Select(c => new { c.Name, Asset = Asset(recipe, c.Name), LoopMode = c.Loop ? "Loop" : "Once" }),
        });
    }

    static void Hero(Output output, Recipe recipe)
    {
        Figure(output, recipe, HeroScale);
        output.WriteJson($"SkinSwf/battle_default/{recipe.Name}.json", new
        {
            ClassName = recipe.Name, IdleAnimation = Asset(recipe, "e_unit_idle"), RareAnimation = Asset(recipe, "e_unit_rare"),
            CastSpellAnimation = Asset(recipe, "e_unit_special"),
        });
        output.WriteJson($"SkinSwf/map_default/{recipe.Name}.json", new
        {
            ClassName = recipe.Name, IdleAnimation = Asset(recipe, "e_unit_idle"), WalkAnimation = Asset(recipe, "e_unit_move"),
        });
    }

    static string Asset(Recipe recipe, string clip) => $"Figures/{recipe.Name}/{clip}";

    static void Figure(Output output, Recipe recipe, float scale)
    {
        var figure = Creatures.Make(recipe);
        var parts = figure.Parts.Where(p => !p.IsEmpty).ToList();
        var size = scale * figure.Size;
        var atlas = new Atlas();
        foreach (var part in parts) Add(atlas, part, size, Picture.Outline / figure.Size);
        using var picture = atlas.Draw((int)(AtlasWidth * scale), out var places);
        output.WritePicture($"Figures/{recipe.Name}.png", picture);
        output.WriteJson($"Figures/{recipe.Name}.json", new
        {
            figure.Size, figure.Lift, figure.ShadowWidth, PixelsPerUnit = size,
            Joints = figure.Parts.Where(p => p.IsEmpty).Select(p => Describe(p, null, default)),
            Parts = parts.Select((p, i) => Describe(p, places[i], p.Bounds(Picture.Outline / figure.Size).Location)),
            Clips = Clips.Of(recipe).Select(Describe),
        });
    }

    static void Add(Atlas atlas, Part part, float size, float outline)
    {
        var b = part.Bounds(outline);
        atlas.Add((int)MathF.Ceiling(b.Width * size), (int)MathF.Ceiling(b.Height * size), canvas =>
        {
            canvas.Scale(size);
            canvas.Translate(-b.Left, -b.Top);
            part.Paint(canvas, outline);
        });
    }

    static object Describe(Part part, SKRectI? place, SKPoint corner) => new
    {
        part.Name, Parent = part.Parent?.Name, Joint = Round(part.X, part.Y), Angle = Round(part.Angle)[0], part.Depth, part.KeepsAngle, part.Face,
        Place = place is { } p ? new[] { p.Left, p.Top, p.Width, p.Height } : null, Corner = place is null ? null : Round(corner.X, corner.Y),
    };

    static object Describe(Clip clip) => new
    {
        clip.Name, Motions = clip.Layers.Select(l => l.Name), clip.Seconds, clip.Loop,
        Labels = clip.Labels.Select(l => new { Time = Round(l.Time)[0], l.Name }),
    };

    static object Describe(Motion motion) => new
    {
        motion.Name, motion.Seconds, motion.Loop,
        Keys = motion.Keys.Select(k => new { k.Time, Ease = k.Ease.ToString(), Pose = k.Pose.Keys.ToDictionary(p => p, p => k.Pose[p]) }),
        Faces = motion.Faces.Select(f => new { f.Time, f.Face }),
    };

    static double[] Round(params float[] values) => [.. values.Select(v => Math.Round(v, 3))];
}
