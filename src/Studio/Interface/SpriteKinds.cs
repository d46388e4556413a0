
namespace Hexbanner.Studio;

/// <summary>What the kinds of sprites.txt draw. Buttons give four pictures: name, name_tap, name_hover and name_disabled.</summary>
static class SpriteKinds
{
    static readonly string[] States = ["", "tap", "hover", "disabled"];

    static readonly Dictionary<string, string> Schools = new()
    {
        ["fire"] = "#D8502E", ["ice"] = "#3C8FCF", ["life"] = "#4C9F46", ["storm"] = "#6A58C8", ["poison"] = "#7A9A34", ["death"] = "#5B4A78",
        ["light"] = "#E0A02E", ["nature"] = "#3E8A4A", ["earth"] = "#8C7A62", ["air"] = "#2F9C9A", ["defence"] = "#3F6CB0", ["war"] = "#B8383A",
    };

    public static IEnumerable<Sprite> Make(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var (name, kind, a) = (words[0], words[1], words[2..]);
        return kind switch
        {
            "thing" => [Square(name, a[1], (c, s) => Things.Draw(c, a[0], s / 2, s / 2, s))],
            "glyph" => [Square(name, a[2], (c, s) => Glyphs.Draw(c, a[0], s / 2, s / 2, s * .84f, Colours.Hex(a[1])))],
            "tile" => [Square(name, a[2], (c, s) => SpellTile(c, Kit.Box(4, 4, s - 8, s - 8), a[0], a[1]))],
            "figure" => [Figure(name, a[0], int.Parse(a[1]))],
            "shadow" => [Silhouette(name, a[0], int.Parse(a[1]))],
            "tileface" => States.Select(state => Square(Named(name, state), a[1], (c, s) => FaceTile(c, s, a[0], state))),
            "round" => States.Select(state => Square(Named(name, state), a[2], (c, s) => RoundButton(c, s, a[0], a[1], state))),
            "button" => States.Select(state => Sized(Named(name, state), a[1], (c, r) => Kit.ButtonFace(c, r.Inner(6), a[0], state))),
            "building" => [Square(name, a[1], (c, s) => Buildings.Fit(c, a[0], s))],
            "panel" => [Sized(name, a[1], (c, r) => Kit.Panel(c, r.Inner(14), a[0] == "night", 18))],
            "inset" => [Sized(name, a[1], (c, r) => Kit.Inset(c, r.Inner(2), 12, a[0] == "night"))],
            "ribbon" => [Sized(name, a[1], (c, r) => Kit.Ribbon(c, r.MidX, r.MidY - 4, "", r.Height * .42f, a[0]))],
            "bar" => [Sized(name, a[1], (c, r) => Kit.Bar(c, r.Inner(3), 1, a[0]))],
            "slot" => [Square(name, a[1], (c, s) => Kit.Slot(c, Kit.Box(5, 4, s - 10, s - 10), a[0] == "empty" ? null : int.Parse(a[0])))],
            "check" => [Square(name, a[1], (c, s) => Kit.CheckBox(c, s / 2 - 17, s / 2 - 17, a[0] == "on"))],
            "tab" => [Sized(name, a[1], (c, r) => Kit.Tabs(c, 3, 3, r.Width - 6, a[0] == "on" ? 0 : 1, ""))],
            "ring" => [Square(name, a[1], (c, s) => Kit.Fill(c, Kit.Box(6, 6, s - 12, s - 12), 14, Shading.Stroke(Palette.Word(a[0]), 5)))],
            "stars" => [new Sprite(name, int.Parse(a[1]), 34, c => Stars(c, int.Parse(a[0])))],
            "plate" => [Sized(name, a[1], (c, r) => Field.Plate(c, r.Inner(4), a[0]))],
            "hex" => [new Sprite(name, Field.Width, Field.Height, c => Field.Mark(c, new(Field.Width / 2f, Field.Height / 2f), Colours.Hex(a[0]), int.Parse(a[1]) / 100f, int.Parse(a[2]) / 100f))],
            "node" => [new Sprite(name, 84, 76, c => MapNode.Draw(c, 42, 48, a[0]))],
            _ => throw new FormatException($"no sprite kind {kind} ({name})"),
        };
    }

    static string Named(string name, string state) => state == "" ? name : $"{name}_{state}";

    static Sprite Square(string name, string size, Action<SKCanvas, float> paint)
    {
        var s = int.Parse(size);
        return new Sprite(name, s, s, canvas => paint(canvas, s));
    }

    static Sprite Sized(string name, string size, Action<SKCanvas, SKRect> paint)
    {
        var both = size.Split('x').Select(int.Parse).ToArray();
        return new Sprite(name, both[0], both[1], canvas => paint(canvas, SKRect.Create(both[0], both[1])));
    }

    public static void SpellTile(SKCanvas canvas, SKRect r, string school, string picture)
    {
        Kit.Tile(canvas, r, Colours.Hex(Schools[school]), r.Width * .18f);
        Sign(canvas, picture, r.MidX, r.MidY, r.Width * .76f, "#FFE9B8");
    }

    /// <summary>An own drawing if there is one of that name, else an icon of the package.</summary>
    static void Sign(SKCanvas canvas, string picture, float x, float y, float size, string colour)
    {
        if (Things.Exists(picture)) Things.Draw(canvas, picture, x, y, size * 1.08f);
        else Glyphs.Draw(canvas, picture, x, y, size, Colours.Hex(colour));
    }

    static void RoundButton(SKCanvas canvas, float size, string colour, string picture, string state)
    {
        var radius = size / 2 - 7;
        Kit.RoundBase(canvas, size / 2, size / 2 - 2, radius, Kit.ButtonColour(colour), state);
        Sign(canvas, picture, size / 2, size / 2 - (state == "tap" ? 0 : 2), radius * 1.14f, state == "disabled" ? "#B9B5BF" : "#FFF0CC");
    }

    static void FaceTile(SKCanvas canvas, float size, string who, string state)
    {
        var ground = state switch { "disabled" => "#77717F", "hover" => "#7FA8E0", "tap" => "#3F5A8A", _ => "#5679AE" };
        Kit.FramedPortrait(canvas, Kit.Box(5, 5, size - 10, size - 10), who, ground, state == "hover" ? "happy" : "calm");
    }

    static Sprite Figure(string name, string who, int height) => new(name, (int)(height * 1.25f), height, canvas => Standing(canvas, who, height))
    {
        Pivot = new SKPoint(height * .625f, height * .92f),
    };

    static void Standing(SKCanvas canvas, string who, int height) => Kit.At(canvas, height * .625f, height * .92f, height / 205f, () =>
    {
        var figure = Creatures.Make(who);
        figure.Size = Math.Min(figure.Size, figure.Plan is "brute" or "giant" or "dragon" ? .8f : 1);
        figure.Draw(canvas);
    });

    static Sprite Silhouette(string name, string who, int height) => new(name, (int)(height * 1.25f), height, canvas =>
    {
        using var night = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colours.Hex("#2B2148"), SKBlendMode.SrcIn) };
        canvas.SaveLayer(night);
        Standing(canvas, who, height);
        canvas.Restore();
    });

    static void Stars(SKCanvas canvas, int filled)
    {
        for (var i = 0; i < 5; i++) Things.Draw(canvas, i < filled ? "star?c1=gold" : "star?c1=#6F6880", 10 + i * 19, 17, 20);
    }
}
