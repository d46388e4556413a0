namespace Hexbanner.Studio;

/// <summary>
/// The drawing functions for each kind of sprite. Buttons produce four sprites: name, name_tap, name_hover and name_disabled.
/// </summary>
internal static class SpriteKinds
{
    private const int PanelMargin = 30, ButtonMargin = 10, RoundMargin = 7;

    private static readonly string[] States = ["", "tap", "hover", "disabled"];

    private static readonly Dictionary<string, string> Schools = new()
    {
        ["fire"] = "#D8502E",
        ["ice"] = "#3C8FCF",
        ["life"] = "#4C9F46",
        ["storm"] = "#6A58C8",
        ["poison"] = "#7A9A34",
        ["death"] = "#5B4A78",
        ["light"] = "#E0A02E",
        ["nature"] = "#3E8A4A",
        ["earth"] = "#8C7A62",
        ["air"] = "#2F9C9A",
        ["defence"] = "#3F6CB0",
        ["war"] = "#B8383A",
    };

    private sealed record Kind(string Syntax, Func<string, string[], IEnumerable<Sprite>> Make);

    private static readonly Dictionary<string, Kind> Kinds = new()
    {
        ["thing"] = new("thing[?key=value] size", (name, a) => [Square(name, a[1], (c, s) => Things.Draw(c, a[0], s / 2, s / 2, s))]),
        ["standing"] = new("thing[?key=value] size", (name, a) => [Square(name, a[1], (c, s) => Standing(c, a[0], s))]),
        ["glyph"] = new("icon colour size",
            (name, a) => [Square(name, a[2], (c, s) => Glyphs.Draw(c, a[0], s / 2, s / 2, s * .84f, Colours.Hex(a[1])))]),
        ["tile"] = new("school icon size",
            (name, a) => [Square(name, a[2], (c, s) => SpellTile(c, Kit.Box(4, 4, s - 8, s - 8), a[0], a[1]))]),
        ["figure"] = new("creature height", (name, a) => [Figure(name, a[0], int.Parse(a[1]))]),
        ["head"] = new("creature size", (name, a) => [SpriteMaker.Head(name, int.Parse(a[1]), a[0])]),
        ["shadow"] = new("creature height", (name, a) => [Silhouette(name, a[0], int.Parse(a[1]))]),
        ["tileface"] = new("creature size",
            (name, a) => States.Select(state => Square(Named(name, state), a[1], (c, s) => FaceTile(c, s, a[0], state)))),
        ["round"] = new("colour icon|- size",
            (name, a) => States.Select(state => RoundButton(Named(name, state), int.Parse(a[2]), a[0], a[1], state))),
        ["button"] = new("colour widthxheight", (name, a) => States.Select(state =>
            Stretched(Named(name, state), a[1], ButtonMargin, new(18, 18), (c, r) => Kit.ButtonFace(c, r, a[0], state)))),
        ["panel"] = new($"{WindowTheme.Words} widthxheight [corners]", (name, a) =>
            [Stretched(name, a[1], PanelMargin, a.Contains("corners") ? new(38, 38) : new(28, 28),
                (c, r) => WindowTheme.Find(a[0]).Panel(c, r, 18, a.Contains("corners")))]),
        ["awning"] = new("colour widthxheight",
            (name, a) => [Sized(name, a[1], (c, r) => WindowTheme.Awning(c, new SKRect(0, 0, r.Width, r.Height - 4), a[0]))]),
        ["rays"] = new("number size", (name, a) => [Square(name, a[1], (c, s) => SoftLight.Rays(c, s, int.Parse(a[0])))]),
        ["fold"] = new("widthxheight", (name, a) => [Sized(name, a[0], SoftLight.Fold)]),
        ["frame"] = new("widthxheight",
            (name, a) => [Stretched(name, a[0], 4, new(18, 18), (c, r) => WindowTheme.Find("paper").PictureFrame(c, r))]),
        ["grip"] = new("colour widthxheight", (name, a) => [Grip(name, a[0], a[1])]),
        ["halo"] = new("size", (name, a) => [Square(name, a[0], SoftLight.Halo)]),
        ["inset"] = new("paper|night widthxheight",
            (name, a) => [Stretched(name, a[1], 1, new(14, 14), (c, r) => Kit.Inset(c, r, 12, a[0] == "night"))]),
        ["ribbon"] = new("colour widthxheight",
            (name, a) => [Sized(name, a[1], (c, r) => Kit.Ribbon(c, r.Inner(4), a[0])) with { Border = new(72, 0) }]),
        ["bar"] = new("colour widthxheight", (name, a) => [Bar(name, a[0], a[1])]),
        ["slot"] = new("0..5|empty size",
            (name, a) => [Square(name, a[1], (c, s) => Kit.Slot(c, Kit.Box(5, 4, s - 10, s - 10), a[0] == "empty" ? null : int.Parse(a[0])))]),
        ["well"] = new("icon size", (name, a) => [Square(name, a[1], (c, s) => Well(c, Kit.Box(5, 4, s - 10, s - 10), a[0]))]),
        ["check"] = new("on|off size", (name, a) => [Square(name, a[1], (c, s) => Kit.CheckBox(c, s / 2 - 17, s / 2 - 17, a[0] == "on"))]),
        ["tab"] = new("on|off widthxheight",
            (name, a) => [Sized(name, a[1], (c, r) => Tab(c, r, a[0] == "on")) with { Border = new(16, 16) }]),
        ["sheet"] = new("upper-colour lower-colour widthxheight",
            (name, a) => [Sized(name, a[2], (c, r) => Kit.Sheet(c, r.Inner(3), 10, a[0], a[1])) with { Border = new(14, 14) }]),
        ["selection"] = new("widthxheight", (name, a) => [Stretched(name, a[0], 8, new(16, 16), (c, r) => Kit.Selection(c, r))]),
        ["portrait"] = new("colour size",
            (name, a) => [Square(name, a[1], (c, s) => Kit.PortraitFrame(c, Kit.Box(4, 4, s - 8, s - 8), Colours.Hex(a[0])))]),
        ["stage"] = new("upper-colour lower-colour widthxheight",
            (name, a) => [Sized(name, a[2], (c, r) => Kit.Stage(c, r.Inner(4), a[0], a[1])) with { Border = new(24, 24) }]),
        ["drawing"] = new("illustration widthxheight", (name, a) => [Sized(name, a[1], (c, _) => Illustrations.Paint(c, a[0]))]),
        ["ring"] = new("colour size",
            (name, a) => [Square(name, a[1], (c, s) => Kit.Fill(c, Kit.Box(6, 6, s - 12, s - 12), 14, Shading.Stroke(Palette.Word(a[0]), 5)))]),
        ["paper"] = new("widthxheight",
            (name, a) => [Sized(name, a[0], (c, r) => Scroll.Paper(c, r with { Top = 8, Bottom = r.Bottom - 14 }))]),
        ["roll"] = new("widthxheight", (name, a) => [Sized(name, a[0], (c, r) => Scroll.Roll(c, r.Inner(8)))]),
        ["speech"] = new("widthxheight", (name, a) => [Sized(name, a[0], (c, r) => Scroll.Bubble(c, r.Inner(8)))]),
        ["circle"] = new("colour size", (name, a) => [Square(name, a[1], (c, s) => Circle(c, s, Palette.Word(a[0])))]),
        ["speck"] = new("colour size", (name, a) => [Square(name, a[1], (c, s) => Speck(c, s, Palette.Word(a[0])))]),
        ["stars"] = new("1..5 width", (name, a) => [Stars(name, int.Parse(a[0]), int.Parse(a[1]))]),
        ["plate"] = new("own|enemy|paper|dark widthxheight",
            (name, a) => [Stretched(name, a[1], 4, new(10, 10), (c, r) => Kit.Plate(c, r, a[0]))]),
        ["nameplate"] = new("night|stone widthxheight", (name, a) =>
            [Stretched(name, a[1], 5, new(13, 12), (c, r) => Kit.NamePlate(c, r, a[0] == "stone"))]),
        ["hex"] = new("colour fill line", (name, a) => [new Sprite(name, HexTile.Width, HexTile.Height, c =>
            HexTile.Paint(c, Colours.Hex(a[0]), int.Parse(a[1]) / 100f, int.Parse(a[2]) / 100f))]),
        ["node"] = new("common|active|battle|boss|enemy|chief|locked|done|glow",
            (name, a) => [new Sprite(name, 120, 96, c => MapNode.Draw(c, 60, 60, a[0])) { Pivot = new(60, 60) }]),
    };

    public static string Syntax => string.Join("; ", Kinds.Select(k => $"name {k.Key} {k.Value.Syntax}"));

    public static IEnumerable<Sprite> Make(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (!Kinds.TryGetValue(words[1], out var kind))
            throw RecipeError.Unknown("kind", words[1], Kinds.Keys);
        var allowed = $"name {words[1]} {kind.Syntax}";
        return kind.Make(words[0], words[2..]).Select(s => s with { Paint = canvas => Reading(() => s.Paint(canvas), allowed) });
    }

    /// <summary>References are resolved when the sprite is painted, so a missing one is only reported then.</summary>
    private static void Reading(Action paint, string allowed)
    {
        try
        {
            paint();
        }
        catch (Exception e) when (e is IndexOutOfRangeException or FormatException or KeyNotFoundException)
        {
            throw new RecipeError($"allowed: {allowed}");
        }
    }

    private static string Named(string name, string state) => state == "" ? name : $"{name}_{state}";

    private static Sprite Square(string name, string size, Action<SKCanvas, float> paint)
    {
        var s = int.Parse(size);
        return new Sprite(name, s, s, canvas => paint(canvas, s));
    }

    private static Sprite Sized(string name, string size, Action<SKCanvas, SKRect> paint)
    {
        var (width, height) = Size(size);
        return new Sprite(name, width, height, canvas => paint(canvas, SKRect.Create(width, height)));
    }

    /// <summary>The size excludes the shadow, which is in a margin around it.</summary>
    private static Sprite Stretched(string name, string size, int margin, SKSize border, Action<SKCanvas, SKRect> paint)
    {
        var (width, height) = Size(size);
        return new Sprite(
            name, width + 2 * margin, height + 2 * margin,
            canvas => paint(canvas, SKRect.Create(margin, margin, width, height)))
        {
            Margin = margin,
            Border = new SKSize(border.Width + margin, border.Height + margin),
        };
    }

    private static (int Width, int Height) Size(string text)
    {
        var both = text.Split('x');
        return (int.Parse(both[0]), int.Parse(both[1]));
    }

    private static Sprite Bar(string name, string colour, string size)
    {
        var bar = Sized(name, size, (c, r) => Kit.Bar(c, r.Inner(3), colour));
        return bar with { Border = new SKSize(bar.Height / 2f + 2, 0) };
    }

    /// <summary>A scroll indicator with round ends that stretches vertically.</summary>
    private static Sprite Grip(string name, string colour, string size)
    {
        var grip = Sized(name, size, (c, r) => Kit.Sheet(c, r.Inner(3), r.Width / 2 - 3, colour, colour));
        return grip with { Border = new SKSize(0, grip.Width / 2f) };
    }

    public static void SpellTile(SKCanvas canvas, SKRect r, string school, string picture)
    {
        if (!Schools.TryGetValue(school, out var colour))
            throw RecipeError.Unknown("school", school, Schools.Keys);
        Kit.Tile(canvas, r, Colours.Hex(colour), r.Width * .18f);
        Sign(canvas, picture, r.MidX, r.MidY, r.Width * .76f, "#FFE9B8");
    }

    private static void Tab(SKCanvas canvas, SKRect r, bool isOn) =>
        Kit.Tab(canvas, Kit.Box(3, isOn ? 3 : 8, r.Width - 6, isOn ? 46 : 40), isOn);

    /// <summary>An object with its shadow on the ground.</summary>
    private static void Standing(SKCanvas canvas, string thing, float size)
    {
        var (middle, drawn) = (size / 2 - 3, size - 8);
        var area = Things.SizeOf(thing, drawn);
        canvas.Save();
        canvas.Translate(size / 2, middle + area.Height / 2 - 2);
        canvas.Scale(1, 0.2f);
        var radius = area.Width * 0.56f;
        var dark = Colours.Hex("#1B1030");
        using (var shadow = Brush.Radial(new(0, 0), radius, dark.Fade(0.5f), dark.Fade(0.42f), dark.Fade(0)))
            canvas.DrawCircle(0, 0, radius, shadow);
        canvas.Restore();
        Things.Draw(canvas, thing, size / 2, middle, drawn);
    }

    /// <summary>An empty slot with a faint icon that shows its purpose.</summary>
    private static void Well(SKCanvas canvas, SKRect r, string icon)
    {
        Kit.Slot(canvas, r, null);
        Glyphs.Draw(canvas, icon, r.MidX, r.MidY, r.Width * 0.56f, Colours.Hex("#2F2430").Fade(0.42f));
    }

    /// <summary>Our own drawing with this name, otherwise an icon of the package.</summary>
    private static void Sign(SKCanvas canvas, string picture, float x, float y, float size, string colour)
    {
        if (Things.Exists(picture))
        {
            using (var light = Brush.Radial(new(x, y), size * .62f, Colours.Cream.Fade(.75f), Colours.Cream.Fade(.4f), Colours.Cream.Fade(0)))
                canvas.DrawCircle(x, y, size * .62f, light);
            Things.Draw(canvas, picture, x, y, size * 1.12f);
        }
        else
            Glyphs.Draw(canvas, picture, x, y, size, Colours.Hex(colour));
    }

    private static Sprite RoundButton(string name, int size, string colour, string picture, string state) =>
        new(name, size + 2 * RoundMargin, size + 2 * RoundMargin, canvas =>
    {
        float middle = size / 2f + RoundMargin, radius = size / 2f - 7;
        Kit.RoundBase(canvas, middle, middle - 2, radius, Kit.ButtonColour(colour), state);
        if (picture != "-")
            Sign(
                canvas, picture, middle, middle - (state == "tap" ? 0 : 2), radius * 1.14f,
                state == "disabled" ? "#B9B5BF" : "#FFF0CC");
    });

    private static void FaceTile(SKCanvas canvas, float size, string who, string state)
    {
        var ground = state switch { "disabled" => "#77717F", "hover" => "#7FA8E0", "tap" => "#3F5A8A", _ => "#5679AE" };
        Kit.FramedPortrait(canvas, Kit.Box(5, 5, size - 10, size - 10), who, ground, state == "hover" ? "happy" : "calm");
    }

    private static Sprite Figure(string name, string who, int height) =>
        new(name, (int)(height * 1.25f), height, canvas => Standing(canvas, who, height))
        {
            Pivot = new SKPoint(height * .625f, height * .92f),
        };

    private static void Standing(SKCanvas canvas, string who, int height) =>
        Kit.At(canvas, height * .625f, height * .92f, height / 228f, () =>
    {
        var figure = Creatures.Make(who);
        figure.Size = Math.Min(figure.Size, figure.Plan is "brute" or "giant" or "dragon" ? .8f : 1);
        figure.Draw(canvas);
    });

    private static Sprite Silhouette(string name, string who, int height) => new(name, (int)(height * 1.25f), height, canvas =>
    {
        using var night = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colours.Hex("#2B2148"), SKBlendMode.SrcIn) };
        canvas.SaveLayer(night);
        Standing(canvas, who, height);
        canvas.Restore();
    });

    private static void Speck(SKCanvas canvas, float size, SKColor colour)
    {
        using var soft = Brush.Radial(new(size / 2, size / 2), size / 2, colour, colour, colour.Fade(0));
        canvas.DrawCircle(size / 2, size / 2, size / 2, soft);
    }

    private static void Circle(SKCanvas canvas, float size, SKColor colour)
    {
        using var line = Shading.Stroke(colour, 5);
        canvas.DrawCircle(size / 2, size / 2, size / 2 - 6, line);
    }

    private static Sprite Stars(string name, int filled, int width)
    {
        var size = width / 4.8f;
        return new Sprite(name, width, (int)size, canvas =>
        {
            for (var i = 0; i < 5; i++)
                Things.Draw(canvas, i < filled ? "star?c1=gold" : "star?c1=#6F6880", size * (0.5f + 0.95f * i), size / 2, size);
        });
    }
}
