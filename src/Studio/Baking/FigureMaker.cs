namespace Hexbanner.Studio;

/// <summary>
/// Creatures and heroes as skeletal figures with their clips. There are no rendered frames: the game animates the parts.
/// </summary>
public sealed class FigureMaker : Maker
{
    private const float HeroScale = 1.5f; // heroes are shown large in their windows

    public override string[] Sources => ImageSources.All;

    public override IEnumerable<Action> Checks() => RecipeValidator.Jobs();

    public override IEnumerable<Action> Jobs(Output output) =>
    [
        () =>
            output.WriteJson("Figures/motions.json",
                FigureFile.Describe(
                [.. Clips.AllMotions,
                 .. Enumerable.Range(Effect.FewestFrames, Effect.MaxFrames - Effect.FewestFrames + 1)
                     .Select(count => Motion.OfFrames(count))])),
        .. Creatures.Common.Select(r => (Action)(() => Creature(output, r))),
        .. Creatures.Heroes.Select(r => (Action)(() => Hero(output, r))),
        () => Emoticons(output),
    ];

    private static void Creature(Output output, Recipe recipe)
    {
        var clips = Clips.Of(recipe);
        FigureFile.Write(output, Creatures.Make(recipe), clips, 1);
        FigureFile.WriteSet(output, recipe.Name, clips.Select(c => (c.Name, recipe.Name, c)), Traits(recipe));
    }

    private static IEnumerable<string> Traits(Recipe recipe) =>
        new[] { recipe["kind"], recipe["head"], recipe["main"], recipe["off"], recipe["body"], recipe.Plan }.OfType<string>();

    private static void Hero(Output output, Recipe recipe)
    {
        FigureFile.Write(output, Creatures.Make(recipe), Clips.Of(recipe), HeroScale);
        string Asset(string clip) => FigureFile.Asset(recipe.Name, clip);
        output.WriteJson($"SkinSwf/battle_default/{recipe.Name}.json", new
        {
            ClassName = recipe.Name,
            IdleAnimation = Asset("e_unit_idle"),
            RareAnimation = Asset("e_unit_rare"),
            CastSpellAnimation = Asset("e_unit_special"),
        });
        output.WriteJson($"SkinSwf/map_default/{recipe.Name}.json", new
        {
            ClassName = recipe.Name,
            IdleAnimation = Asset("e_unit_idle"),
            WalkAnimation = Asset("e_unit_move"),
        });
    }

    /// <summary>The animated emoticons of the chat.</summary>
    private static void Emoticons(Output output)
    {
        var all = RecipeFiles.Lines("figures/emoticons.txt")
            .Select(line => line.Read(() => Emoticon(line.Words), "name thing motion")).ToList();
        foreach (var (figure, clip) in all)
            FigureFile.Write(output, figure, [clip], 2, hasCloseUp: false);
        FigureFile.WriteSet(output, "Emoticons", all.Select(e => (e.Figure.Name, e.Figure.Name, e.Clip)));
    }

    private static (Figure Figure, Clip Clip) Emoticon(string[] words)
    {
        var figure = new Figure(words[0], "thing") { ShadowWidth = 0 };
        figure.Add("thing", null, 0, 0, 0, 0).Shapes.AddRange(Things.Picture(words[1]).Shapes);
        return (figure, new Clip("play", [Clips.FindMotion($"thing.{words[2]}")]));
    }
}
