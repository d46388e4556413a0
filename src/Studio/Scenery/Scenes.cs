namespace Hexbanner.Studio;

/// <summary>Whole pictures: the battle fields, and the scenes of scenes.txt with figures and buildings on a backdrop.</summary>
public static class Scenes
{
    public const int Width = 1366, Height = 768;
    private const float FieldHorizon = 200;

    private static readonly Dictionary<string, List<RecipeLine>> Told =
        RecipeFiles.Sections("scenery/scenes.txt").ToDictionary(s => s.Name, s => s.Lines);

    public static IEnumerable<string> Names => Backdrop.Names.Concat(Told.Keys).Concat(Illustrations.Pictures);

    public static SKBitmap Draw(string name, float scale = 1)
    {
        var bitmap = new SKBitmap((int)(Width * scale), (int)(Height * scale));
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(scale);
        Paint(canvas, name);
        return bitmap;
    }

    public static void Paint(SKCanvas canvas, string name)
    {
        if (name is "city")
        {
            CityScene.Paint(canvas);
            return;
        }
        if (name is "map")
        {
            MapScene.Paint(canvas);
            return;
        }
        if (Illustrations.Pictures.Contains(name))
        {
            Illustrations.Paint(canvas, name);
            return;
        }
        if (Told.TryGetValue(name, out var lines))
        {
            Tell(canvas, lines);
            return;
        }
        var field = new Backdrop(name, Width, Height, FieldHorizon);
        field.Paint(canvas);
        field.Vignette(canvas);
    }

    private const string Syntax = "ground ARENA horizon, and from the back: place|prop|thing|effect NAME x,y scale, light #RRGGBB x,y radius, who NAME x,y scale [clip time]";

    private static void Tell(SKCanvas canvas, List<RecipeLine> lines)
    {
        Backdrop? ground = null;
        foreach (var line in lines)
        {
            if (line.Words is ["ground", var arena, var horizon])
                ground = line.Read(() => Ground(canvas, arena, Curves.Number(horizon)), Syntax);
            else
                line.Read(() => Add(canvas, ground ?? throw new RecipeMistake("the ground comes first"), line.Words), Syntax);
        }
        ground?.Vignette(canvas, .55f);
    }

    private static Backdrop Ground(SKCanvas canvas, string arena, float horizon)
    {
        var ground = new Backdrop(arena, Width, Height, horizon);
        ground.Paint(canvas, framed: false);
        return ground;
    }

    private static void Add(SKCanvas canvas, Backdrop ground, string[] words)
    {
        var at = Curves.Point(words[2]);
        var scale = words.Length > 3 ? Curves.Number(words[3]) : 1;
        switch (words[0])
        {
            case "place": Buildings.Draw(canvas, words[1], at.X, at.Y, scale); break;
            case "prop": ground.Prop(canvas, words[1], at.X, at.Y, scale); break;
            case "who": Actor(canvas, words, at, scale); break;
            case "thing": Things.Draw(canvas, words[1], at.X, at.Y, scale); break;
            case "effect": Kit.At(canvas, at.X, at.Y, scale, () => Effect.Find(words[1]).Paint(canvas, .42f)); break;
            case "light":
                using (var light = Brush.Radial(at, scale, Colours.Hex(words[1]).Fade(.6f), Colours.Hex(words[1]).Fade(0)))
                    canvas.DrawCircle(at, scale, light); break;
            default: throw new RecipeMistake($"no \"{words[0]}\"; allowed: {Syntax}");
        }
    }

    /// <summary>A negative scale looks to the left; a clip and a time give the pose.</summary>
    private static void Actor(SKCanvas canvas, string[] words, SKPoint at, float scale)
    {
        var recipe = Creatures.Recipe(words[1]);
        var figure = Creatures.Make(recipe);
        var pose = words.Length > 5
            ? Clips.Of(recipe).First(c => c.Name == words[4]).At(Curves.Number(words[5]), figure)
            : Pose.Rest;
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(scale, Math.Abs(scale));
        figure.Draw(canvas, pose);
        canvas.Restore();
    }
}
