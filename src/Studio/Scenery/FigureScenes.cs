namespace Hexbanner.Studio;

/// <summary>The images of scenes.txt: characters, buildings and objects on a background.</summary>
internal static class FigureScenes
{
    private const string Syntax = "ground ARENA HORIZON, and from the back: place|thing NAME x,y size, light #RRGGBB x,y radius, who NAME x,y scale [clip share]";

    private static readonly Dictionary<string, List<RecipeLine>> Told =
        RecipeFiles.Sections("scenery/scenes.txt").ToDictionary(section => section.Name, section => section.Lines);

    public static IEnumerable<string> Names => Told.Keys;

    public static void Paint(SKCanvas canvas, string name)
    {
        foreach (var line in Told[name])
            line.Read(() => Add(canvas, line.Words), Syntax);
    }

    private static void Add(SKCanvas canvas, string[] words)
    {
        if (words is ["ground", var arena, var horizon])
        {
            Battlefields.Paint(canvas, arena, Curves.Number(horizon));
            return;
        }
        var (at, size) = (Curves.Point(words[2]), Curves.Number(words[3]));
        switch (words[0])
        {
            case "place": DrawPlace(canvas, words[1], at, size); break;
            case "who": DrawFigure(canvas, words, at, size); break;
            case "thing": Things.Draw(canvas, words[1], at.X, at.Y, size); break;
            case "light":
                using (var light = Brush.Radial(at, size, Colours.Hex(words[1]).Fade(.6f), Colours.Hex(words[1]).Fade(0)))
                    canvas.DrawCircle(at, size, light);
                break;
            default: throw new RecipeError($"there is no \"{words[0]}\"");
        }
    }

    private static void DrawPlace(SKCanvas canvas, string name, SKPoint at, float scale)
    {
        var picture = ShapeBook.All.Picture("place", name, new Recipe($"{name} place"));
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(scale);
        using (var shadow = Brush.Blurred(Colours.Hex("#1B1030").Fade(.35f), 5))
            canvas.DrawOval(4, 2, picture.Bounds().Width * .54f, 11, shadow);
        picture.Paint(canvas, Picture.Outline / scale);
        canvas.Restore();
    }

    /// <summary>A negative scale faces left; a clip and a share of its duration define the pose.</summary>
    private static void DrawFigure(SKCanvas canvas, string[] words, SKPoint at, float scale)
    {
        var recipe = Creatures.Recipe(words[1]);
        var figure = Creatures.Make(recipe);
        var pose = words.Length > 5
            ? Clips.Of(recipe).First(clip => clip.Name == words[4]).At(Curves.Number(words[5]), figure)
            : Pose.Rest;
        canvas.Save();
        canvas.Translate(at);
        canvas.Scale(scale, Math.Abs(scale));
        figure.Draw(canvas, pose);
        canvas.Restore();
    }
}
