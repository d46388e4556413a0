namespace Hexbanner.Studio;

/// <summary>
/// Frames, buttons, progress bars and slots. All of them have a dark outline; raised elements have a soft shadow.
/// </summary>
public static class Kit
{
    private static readonly SKColor Gold = Colours.Hex("#F2B63F");
    private static readonly SKColor[] Frame = [Colours.Hex("#FFE9AE"), Colours.Hex("#E3A845"), Colours.Hex("#A8692F")];

    public static readonly SKColor[] Rarity =
        [.. new[] { "#8C8799", "#5FAE4B", "#3F86D6", "#9A55D0", "#F0992E", "#E2483F" }.Select(Colours.Hex)];

    private static readonly Dictionary<string, SKColor> ButtonColours = new()
    {
        ["go"] = Colours.Hex("#5FAF3B"),
        ["main"] = Colours.Hex("#F0A52E"),
        ["info"] = Colours.Hex("#3F82CC"),
        ["danger"] = Colours.Hex("#D24A38"),
        ["plain"] = Colours.Hex("#7D6FA3"),
    };

    public static SKRect Box(float x, float y, float width, float height) => SKRect.Create(x, y, width, height);
    public static SKRect Inner(this SKRect r, float by) => new(r.Left + by, r.Top + by, r.Right - by, r.Bottom - by);
    public static SKColor ButtonColour(string kind) => ButtonColours.TryGetValue(kind, out var c) ? c : Colours.Hex(kind);

    public static void Fill(SKCanvas canvas, SKRect r, float radius, SKPaint paint)
    {
        canvas.DrawRoundRect(r, radius, radius, paint);
        paint.Dispose();
    }

    private static void Rim(SKCanvas canvas, SKRect r, float radius, float width = 2.5f) =>
        Fill(canvas, r.Inner(-width), radius + width, Brush.Plain(Colours.Ink));

    private static void Shine(SKCanvas canvas, SKRect r, float radius, float alpha) =>
        Fill(canvas, r.Inner(1.5f), radius - 1, Shading.Stroke(SKColors.White.Fade(alpha), 1.6f));

    public static void Shadow(SKCanvas canvas, SKRect r, float radius, float down = 5, float blur = 7, float alpha = .45f)
    {
        r.Offset(0, down);
        Fill(canvas, r, radius, Brush.Blurred(Colours.Hex("#140A22").Fade(alpha), blur));
    }

    public static void At(SKCanvas canvas, float x, float y, float scale, Action draw)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        draw();
        canvas.Restore();
    }

    /// <summary>A sunken area on a panel.</summary>
    public static void Inset(SKCanvas canvas, SKRect r, float radius = 12, bool dark = false)
    {
        Fill(canvas, r, radius, Brush.Plain(dark ? Colours.Hex("#150D28").Fade(.45f) : Colours.Hex("#8A5A36").Fade(.2f)));
        Fill(
            canvas, r, radius,
            Shading.Stroke(dark ? Colours.Hex("#0E0820").Fade(.6f) : Colours.Hex("#7A4A2C").Fade(.35f), 1.6f));
    }

    /// <summary>A raised sheet of paper with an outline.</summary>
    public static void Sheet(SKCanvas canvas, SKRect r, float radius = 13, string top = "#F3DDA9", string bottom = "#E4C68E")
    {
        Rim(canvas, r, radius);
        Fill(canvas, r, radius, Brush.Vertical(r, Colours.Hex(top), Colours.Hex(bottom)));
    }

    /// <summary>The name plate of a building: dark with a golden border, or stone for a locked building.</summary>
    public static void NamePlate(SKCanvas canvas, SKRect r, bool stone = false)
    {
        var radius = r.Height / 2;
        Shadow(canvas, r, radius, 2, 3, .4f);
        Rim(canvas, r, radius, 2);
        Fill(canvas, r, radius, stone
            ? Brush.Vertical(r, Colours.Hex("#CFCBD6"), Colours.Hex("#8F8A9C"))
            : Brush.Vertical(r, Frame[0], Frame[1]));
        var body = r.Inner(2.2f);
        Fill(canvas, body, radius - 2, stone
            ? Brush.Vertical(body, Colours.Hex("#6C6678"), Colours.Hex("#4E485C"))
            : Brush.Vertical(body, Colours.Hex("#4A3E88"), Colours.Hex("#33295F")));
    }

    /// <summary>The ribbon behind a title, with folded tails inside the parts that aren't stretched.</summary>
    public static void Ribbon(SKCanvas canvas, SKRect r, string colour)
    {
        const float Tail = 34, Fold = 26, Lower = 12;
        var cloth = Colours.Hex(colour);
        var front = new SKRect(r.Left + Tail, r.Top, r.Right - Tail, r.Bottom - Lower);
        var tails = new Picture();
        foreach (var side in new[] { -1, 1 })
        {
            var edge = side < 0 ? front.Left : front.Right;
            float root = edge - side * Fold, notch = edge + side * (Tail - 18), tip = edge + side * Tail,
                top = front.Top + Lower, middle = front.MidY + Lower, foot = r.Bottom;
            tails.Shapes.Add(new Shape(
                Curves.Blob($"{root},{top}* {tip},{top}* {notch},{middle}* {tip},{foot}* {root},{foot}*"), cloth.Dim(.3f)));
        }
        tails.Paint(canvas);
        var face = new Picture();
        face.Shapes.Add(new Shape(Curves.Box(front.Left, front.Top, front.Width, front.Height, 7), cloth));
        face.Paint(canvas);
        Fill(canvas, new SKRect(front.Left + 6, front.Top + 5, front.Right - 6, front.Bottom - 5), 4,
            Shading.Stroke(Gold.Fade(.9f), 2));
    }

    /// <summary>state: "", "tap", "hover" or "disabled".</summary>
    public static void ButtonFace(SKCanvas canvas, SKRect r, string kind, string state = "")
    {
        var colour = state == "disabled" ? Colours.Hex("#8F8A97") : ButtonColour(kind);
        float radius = Math.Min(15, r.Height * .28f), lip = state == "tap" ? 2 : 6;
        if (state == "tap")
        {
            r.Top += 4;
            colour = colour.Dim(.14f);
        }
        else
            Shadow(canvas, r, radius, 4, 4, .4f);
        if (state == "hover")
            colour = colour.Lit(.16f);
        Rim(canvas, r, radius, 2.8f);
        Fill(canvas, r, radius, Brush.Plain(colour.Dim(.52f)));
        var face = r with { Bottom = r.Bottom - lip };
        Fill(canvas, face, radius, Brush.Vertical(face, colour.Lit(.36f), colour, colour.Dim(.12f)));
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(face, radius), SKClipOperation.Intersect, true);
        Fill(
            canvas, face with { Bottom = face.Top + face.Height * .46f }, 0,
            Brush.Plain(SKColors.White.Fade(state == "disabled" ? .1f : .2f)));
        canvas.Restore();
        Shine(canvas, face, radius, state == "hover" ? .8f : .4f);
    }

    public static void Bar(SKCanvas canvas, SKRect r, string colour)
    {
        var radius = r.Height / 2;
        var c = Colours.Hex(colour);
        Rim(canvas, r, radius, 2);
        Fill(canvas, r, radius, Brush.Plain(Colours.Hex("#3A2A42")));
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(r, radius), SKClipOperation.Intersect, true);
        Fill(canvas, r, 0, Brush.Vertical(r, c.Lit(.45f), c, c.Dim(.25f)));
        Fill(canvas, Box(r.Left, r.Top + r.Height * .14f, r.Width, r.Height * .2f), 0, Brush.Plain(SKColors.White.Fade(.35f)));
        canvas.Restore();
    }

    /// <summary>The coloured background of spell and ability icons.</summary>
    public static void Tile(SKCanvas canvas, SKRect r, SKColor colour, float radius = 10)
    {
        Rim(canvas, r, radius);
        Fill(canvas, r, radius, Brush.Well(r, colour));
        Shine(canvas, r, radius, .28f);
    }

    /// <summary>The frame and background of a slot in the colour of the rarity; null for an empty slot.</summary>
    public static SKRect Slot(SKCanvas canvas, SKRect r, int? rarity)
    {
        var colour = rarity is { } grade ? Rarity[grade] : Colours.Hex("#8C7A62");
        var radius = r.Width * .16f;
        Shadow(canvas, r, radius, 3, 3, .35f);
        Rim(canvas, r, radius);
        Fill(canvas, r, radius, Brush.Vertical(r, colour.Lit(.55f), colour, colour.Dim(.35f)));
        var well = r.Inner(r.Width * .075f);
        Rim(canvas, well, radius * .7f, 1.5f);
        Fill(canvas, well, radius * .7f,
            rarity is null
                ? Brush.Vertical(well, Colours.Hex("#5E4A44"), Colours.Hex("#7A6454"))
                : Brush.Well(well, colour.Dim(.12f), .62f));
        return well;
    }

    public static void RoundBase(SKCanvas canvas, float x, float y, float radius, SKColor colour, string state = "")
    {
        var r = new SKRect(x - radius, y - radius, x + radius, y + radius);
        if (state == "disabled")
            colour = Colours.Hex("#77717F");
        if (state == "hover")
            colour = colour.Lit(.22f);
        if (state == "tap")
            colour = colour.Dim(.2f);
        else
            Shadow(canvas, r, radius, 4, 5);
        Rim(canvas, r, radius, 3);
        Fill(canvas, r, radius, Brush.Vertical(r, Colours.Hex("#FFE6A6"), Colours.Hex("#DE9F3E"), Colours.Hex("#8E5A2C")));
        Fill(canvas, r.Inner(radius * .13f), radius, Brush.Plain(Colours.Ink));
        Fill(canvas, r.Inner(radius * .17f), radius, Brush.Well(r, colour, .5f));
    }

    /// <summary>The background of a stack's number.</summary>
    public static void Plate(SKCanvas canvas, SKRect r, string side)
    {
        var (light, dark) = side switch
        {
            "own" => ("#5B8FDE", "#2E56A0"),
            "enemy" => ("#E0664E", "#9C2C34"),
            "paper" => ("#FFF3D3", "#F3DDA9"),
            _ => ("#4B3F78", "#261D42")
        };
        Sheet(canvas, r, 8, light, dark);
    }

    public static void Tab(SKCanvas canvas, SKRect r, bool on) =>
        Sheet(canvas, r, 11, on ? "#FFF3D3" : "#B48A5E", on ? "#F3DDA9" : "#94683F");

    public static void CheckBox(SKCanvas canvas, float x, float y, bool on)
    {
        var r = Box(x, y, 34, 34);
        Sheet(canvas, r, 8, "#8A5E3A", "#B98A5A");
        Fill(canvas, r.Inner(4), 5, Brush.Plain(Colours.Hex("#FFF0CC")));
        if (on)
            Glyphs.Draw(canvas, "check-mark", r.MidX + 1, r.MidY - 2, 34, Colours.Hex("#6CC04A"));
    }

    /// <summary>With a dark line on both sides, so that it is visible on paper too.</summary>
    public static void Selection(SKCanvas canvas, SKRect r, float radius = 16) => Ring(canvas, r.Inner(-4), radius, Colours.Hex("#FFE04A"), 5);

    public static void Ring(SKCanvas canvas, SKRect r, float radius, SKColor colour, float width)
    {
        Fill(canvas, r, radius, Shading.Stroke(Colours.Ink, width + 3.6f));
        Fill(canvas, r, radius, Shading.Stroke(colour, width));
    }

    public static void Portrait(
        SKCanvas canvas, SKRect r, string who, SKColor ground, float radius = 10, string face = "calm",
        bool mirrored = false, float zoom = 1)
    {
        Tile(canvas, r, ground, radius);
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(r, radius), SKClipOperation.Intersect, true);
        Portraits.Draw(canvas, Creatures.Make(who), r, face, mirrored, zoom);
        canvas.Restore();
        Shine(canvas, r, radius, .25f);
    }

    /// <summary>A golden frame around a coloured tile, for a portrait.</summary>
    public static void PortraitFrame(SKCanvas canvas, SKRect r, SKColor ground)
    {
        Rim(canvas, r, 14, 3);
        Fill(canvas, r, 14, Brush.Vertical(r, Frame));
        Tile(canvas, r.Inner(5), ground);
    }

    /// <summary>A background with rays for the main subject of a window.</summary>
    public static void Stage(SKCanvas canvas, SKRect r, string light, string dark)
    {
        Sheet(canvas, r, 16, light, dark);
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(r, 16), SKClipOperation.Intersect, true);
        using var ray = Brush.Plain(SKColors.White.Fade(.09f));
        for (var i = 0; i < 12; i++)
        {
            var angle = i * MathF.PI / 6;
            using var path = Curves.Build(p => p.AddPoly([new(r.MidX, r.MidY), Far(r, angle), Far(r, angle + .26f)]));
            canvas.DrawPath(path, ray);
        }
        canvas.Restore();
        Shine(canvas, r, 16, .3f);
    }

    private static SKPoint Far(SKRect r, float angle) =>
        new(r.MidX + MathF.Cos(angle) * r.Width, r.MidY + MathF.Sin(angle) * r.Width);

    public static void FramedPortrait(
        SKCanvas canvas, SKRect r, string who, string ground, string face = "calm", bool mirrored = false)
    {
        Rim(canvas, r, 14, 3);
        Fill(canvas, r, 14, Brush.Vertical(r, Frame));
        Portrait(canvas, r.Inner(5), who, Colours.Hex(ground), 10, face, mirrored);
    }
}
