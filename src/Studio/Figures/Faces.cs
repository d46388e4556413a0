namespace Hexbanner.Studio;

/// <summary>
/// Eyes, brows and mouth in every expression. Each expression is a separate part on the head, of which one is visible. Heads
/// define the positions: "eyes x,y gap scale", "lamps ..." (glowing), "eye x,y scale" (beasts), "eyeball ..." (horses), "mouth
/// x,y scale".
/// </summary>
public static class Faces
{
    public static readonly string[] All = ["calm", "blink", "angry", "happy", "hurt", "dead"];

    public static void Add(Figure figure, string head, IEnumerable<RecipeLine> anchors, Recipe recipe, int depth)
    {
        var lines = anchors.ToList();
        if (lines.Count == 0 || recipe["hat"] == "greathelm")
            return;
        foreach (var face in All)
        {
            var part = figure.Add($"{head}.{face}", head, 0, 0, 0, depth, face: face);
            foreach (var line in lines)
                line.Read(
                    () => Draw(part, line.Words, face, recipe),
                    "eyes x,y gap scale, lamps x,y gap scale, eye x,y scale, eyeball x,y scale, mouth x,y scale");
        }
    }

    private static void Draw(Part part, string[] words, string face, Recipe recipe)
    {
        var at = Curves.Point(words[1]);
        var numbers = words.Skip(2).Select(Curves.Number).ToArray();
        var start = part.Shapes.Count;
        switch (words[0])
        {
            case "mouth":
                if (recipe["beard"] is not ("long" or "mous" or "wise"))
                    Mouth(part, face, recipe); break;
            case "lamps": Lamps(part, numbers[0] / numbers[1], face, recipe.Colour("glow")); break;
            case "eye": BeastEye(part, face, recipe); break;
            case "eyeball": Eyeball(part, face); break;
            default: Pair(part, numbers[0] / numbers[1], face, recipe); break;
        }
        var place = SKMatrix.CreateTranslation(at.X, at.Y).PreConcat(SKMatrix.CreateScale(numbers[^1], numbers[^1]));
        for (var i = start; i < part.Shapes.Count; i++)
            part.Shapes[i] = part.Shapes[i].Changed(place);
    }

    private static void Pair(Part part, float gap, string face, Recipe recipe)
    {
        var mood = recipe["eyes"] ?? "calm";
        if (mood == "glow")
        {
            Lamps(part, gap, face, recipe.Colour("glow"));
            return;
        }
        var brow = recipe.Colour("hair").Dim(.35f);
        var lady = recipe["build"] == "lady";
        var slant = face switch
        {
            "angry" => 4.5f,
            "hurt" => -4,
            "happy" => -1,
            _ => mood switch { "angry" => 4, "sad" => -2.5f, _ => lady ? -1.6f : 1 }
        };
        var lift = face is "happy" or "hurt" ? -3 : 0;
        Eye(part, 0, 1, face, lady);
        Line(part, brow, lady ? 2.4f : 3.4f, -6, -9 - slant * .8f + lift, 0, -10.2f + lift, 6, -9 + slant + lift);
        if (gap <= 0)
            return;
        if (mood == "patch")
        {
            Patch(part, gap);
            return;
        }
        Eye(part, gap, .8f, face, lady);
        Line(
            part, brow, lady ? 2.2f : 3, gap - 4, -9 + slant + lift, gap + 1, -10.2f + slant * .2f + lift, gap + 5,
            -8 - slant * .8f + lift);
    }

    private static void Eye(Part part, float x, float width, string face, bool lashes)
    {
        switch (face)
        {
            case "blink": Line(part, Colours.Ink, 2.2f, x - 5 * width, 0, x, 2.4f, x + 5 * width, 0); return;
            case "happy": Line(part, Colours.Ink, 2.6f, x - 5 * width, 2, x, -3.4f, x + 5 * width, 2); return;
            case "hurt": Line(part, Colours.Ink, 2.4f, x - 5 * width, -4, x + 3 * width, 0, x - 5 * width, 4); return;
            case "dead": Cross(part, x, 4 * width); return;
        }
        Oval(part, x, 0, 4.9f * width, 6, "#FFFAEE");
        Oval(part, x + 1.5f, .8f, 2.9f * width, 3.7f, "#2A1B2E");
        Oval(part, x + 2.4f, -1, 1.1f, 1.2f, "#FFFAEE");
        if (lashes)
            Line(part, Colours.Ink, 1.9f, x - 8 * width, -5.4f, x - 4.5f * width, -4.6f, x, -6.4f, x + 4.6f * width, -3);
    }

    private static void Lamps(Part part, float gap, string face, SKColor glow)
    {
        if (face == "dead")
            return;
        var height = face switch { "blink" => .8f, "angry" => 3, "happy" or "hurt" => 2.4f, _ => 4 };
        part.Shapes.Add(new Shape(Curves.Oval(0, 0, 4.8f, height), glow, "glow"));
        if (gap > 0)
            part.Shapes.Add(new Shape(Curves.Oval(gap, 0, 4, height), glow, "glow"));
        if (face != "angry")
            return;
        Line(part, Colours.Ink, 3, -6, -6, 0, -4, 6, -1);
        if (gap > 0)
            Line(part, Colours.Ink, 3, gap - 5, -1, gap, -4, gap + 5, -6);
    }

    private static void BeastEye(Part part, string face, Recipe recipe)
    {
        var brow = recipe.Colour("skin-55");
        if (recipe["eyes"] == "glow")
        {
            Lamps(part, 0, face, recipe.Colour("glow"));
            return;
        }
        if (face is "calm" or "angry")
        {
            part.Shapes.Add(new Shape(Curves.Blob("-7,-4* 6,0* 1,5 -6,3"), Colours.Hex("#FFD95A"), "soft"));
            Oval(part, 0, 1, 2, 2.8f, "#2A1B2E");
            Line(part, brow, 3.4f, -9, face == "angry" ? -9 : -7, 0, -5, 8, face == "angry" ? 2 : -1);
        }
        else if (face == "dead")
            Cross(part, 0, 4);
        else
            Line(
                part, Colours.Ink, 2.6f, -6, face == "happy" ? 2 : -2, 0, face == "happy" ? -2.6f : 2, 6,
                face == "happy" ? 2 : 0);
    }

    private static void Eyeball(Part part, string face)
    {
        if (face is not ("calm" or "angry"))
        {
            BeastLid(part, face);
            return;
        }
        Oval(part, 0, 0, 5, 6, "#2A1B2E");
        Oval(part, 1.6f, -2.4f, 1.9f, 2.1f, "#FFFAEE");
        if (face == "angry")
            Line(part, Colours.Ink, 3, -6, -9, 0, -7, 7, -3);
    }

    private static void BeastLid(Part part, string face)
    {
        if (face == "dead")
            Cross(part, 0, 4.5f);
        else
            Line(part, Colours.Ink, 2.6f, -6, 0, 0, face == "happy" ? -4 : 3, 6, 0);
    }

    private static void Mouth(Part part, string face, Recipe recipe)
    {
        var red = Colours.Hex("#B8324A");
        var lip = recipe["build"] == "lady" ? red : recipe.Colour("skin-50");
        switch (face)
        {
            case "happy":
                part.Shapes.Add(new Shape(Curves.Blob("-7,-3* 0,-2 7,-4* 4,4 -3,5"), Colours.Hex("#6A2030"), "soft"));
                part.Shapes.Add(new Shape(Curves.Blob("-5,-2.4* 0,-1 5,-3* 3,0 -3,1"), Colours.Cream, "soft"));
                break;
            case "hurt" or "dead":
                part.Shapes.Add(new Shape(Curves.Oval(0, 1, 4.6f, face == "hurt" ? 4.4f : 2.4f), Colours.Hex("#6A2030"), "soft"));
                break;
            case "angry":
                part.Shapes.Add(new Shape(Curves.Blob("-7,3* -3,-2 4,-2 7,1* 2,3"), Colours.Cream, "soft"));
                Line(part, lip.Dim(.3f), 1.8f, -7, 3, 0, -2.4f, 7, 1);
                break;
            default: Line(part, lip, recipe["build"] == "lady" ? 3 : 2.2f, -5.5f, -1, 0, .8f, 5.5f, -1.8f); break;
        }
    }

    private static void Patch(Part part, float x)
    {
        Oval(part, x, 0, 5.4f, 6, "#2A1B2E");
        Line(part, Colours.Ink, 2.4f, -28, -14, -8, -11, x, -5);
    }

    private static void Cross(Part part, float x, float r)
    {
        Line(part, Colours.Ink, 2.2f, x - r, -r, x, 0, x + r, r);
        Line(part, Colours.Ink, 2.2f, x - r, r, x, 0, x + r, -r);
    }

    private static void Oval(Part part, float x, float y, float rx, float ry, string colour) =>
        part.Shapes.Add(new Shape(Curves.Oval(x, y, rx, ry), Colours.Hex(colour), "soft"));

    private static void Line(Part part, SKColor colour, float width, params float[] xy) =>
        part.Shapes.Add(new Shape(
            Curves.Blob([.. xy.Chunk(2).Select(p => new Knot(new SKPoint(p[0], p[1]), false))], closed: false),
            colour, "", width));
}
