namespace Hexbanner.Studio;

/// <summary>
/// Painted ground for figures: no ink line anywhere, low contrast, the middle free. Layers from the back: sky, haze, clouds, a far
/// building, hills, props along the horizon, ground in three tones, specks.
/// </summary>
public sealed class Backdrop
{
    private static readonly Dictionary<string, Recipe> Fields = RecipeFiles.Recipes("scenery/arenas.txt").ToDictionary(r => r.Name);

    private static readonly Dictionary<string, Rule> Keys = new()
    {
        ["sky"] = Rules.Colour,
        ["sky2"] = Rules.Colour,
        ["far"] = Rules.Colour,
        ["mid"] = Rules.Colour,
        ["ground"] = Rules.Colour,
        ["ground2"] = Rules.Colour,
        ["leaf"] = Rules.Colour,
        ["c1"] = Rules.Colour,
        ["haze"] = Rules.Colour,
        ["hexes"] = Rules.Colour,
        ["wallc"] = Rules.Colour,
        ["props"] = Rules.Any,
        ["mark"] = Rules.Drawn("place"),
        ["specks"] = Rules.Words("grass", "dots", "cracks", "tiles", "planks"),
        ["flowers"] = Rules.Any,
        ["sea"] = Rules.Any,
        ["snow"] = Rules.Any,
        ["stands"] = Rules.Any,
        ["like"] = Rules.Words(() => Fields!.Keys),
    };

    private readonly Recipe recipe;
    private readonly float width, height, horizon;
    private readonly int seed;
    private readonly SKColor sky, ground, ground2, haze;

    public Backdrop(string name, float width, float height, float horizon, int seed = 4)
    {
        recipe = Fields.TryGetValue(name, out var field) ? field : throw RecipeMistake.Unknown("arena", name, Fields.Keys);
        if (recipe["like"] is { } other)
            recipe = Fields[other];
        (this.width, this.height, this.horizon, this.seed) = (width, height, horizon, seed);
        sky = Colour("sky2", "#9A8F9A");
        ground = Colour("ground", "#A9BF6A");
        ground2 = Colour("ground2", "#6E9148");
        haze = Colour("haze", "#FFF1CF");
    }

    public static IEnumerable<string> Names => Fields.Values.Where(r => !r.Has("like")).Select(r => r.Name);

    /// <summary>Names that the game asks for, and the field that serves each.</summary>
    public static Dictionary<string, string> Aliases => Fields.Values.Where(r => r.Has("like")).ToDictionary(r => r.Name, r => r["like"]!);

    /// <summary>The colour of the tile lines on each ground: dark on snow and sand.</summary>
    public static Dictionary<string, string> TileLines => Names.ToDictionary(n => n, n => Fields[n]["hexes"] ?? "#FFFFFF");

    public static void Check()
    {
        foreach (var field in Fields.Values)
            field.Line!.Read(() => Rules.Check(field, Keys), "name field|hall key=value ...");
    }

    private SKColor Colour(string key, string otherwise) => Palette.Word(recipe[key] ?? otherwise);

    public void Paint(SKCanvas canvas)
    {
        if (recipe.Plan == "hall")
            new Hall(recipe, width, horizon).Paint(canvas);
        else
        {
            Sky(canvas);
            Hills(canvas);
        }
        PropsAlongHorizon(canvas);
        Ground(canvas);
        Strew(canvas, horizon);
        if (recipe.Plan == "hall")
            new Hall(recipe, width, horizon).PaintFloor(canvas, height);
        if (recipe.Plan == "hall")
            FrameHall(canvas);
        else
            Frame(canvas);
        Vignette(canvas);
    }

    /// <summary>Grass, flowers or grit on all ground below a line.</summary>
    public void Strew(SKCanvas canvas, float from) =>
        new Specks(recipe, width, height, from, seed).Paint(canvas, ground, ground2);

    private void Sky(SKCanvas canvas)
    {
        Fill(
            canvas, SKRect.Create(width, horizon + 10),
            Brush.Vertical(SKRect.Create(width, horizon + 10), Colour("sky", "#6FB7E0"), sky));
        Fill(
            canvas, SKRect.Create(width, horizon + 40),
            Brush.Radial(new(width * .7f, horizon * .45f), width * .24f, haze.Fade(.85f), haze.Fade(0)));
        var random = new Random(seed);
        using var cloud = Brush.Plain(haze.Fade(.42f));
        for (var i = 0; i < 6; i++)
            Cloud(
                canvas, random, random.Next((int)width), random.Next(10, (int)(horizon * .5f)),
                .6f + random.NextSingle(), cloud);
    }

    private static void Cloud(SKCanvas canvas, Random random, float x, float y, float size, SKPaint paint)
    {
        using var cloud = Curves.Build(path =>
        {
            for (var k = 0; k < 6; k++)
                path.AddOval(new SKRect(x + (k * 22 - 26) * size, y - (10 + random.Next(14)) * size, x + (k * 22 + 26) * size, y + 9 * size));
        });
        canvas.DrawPath(cloud, paint);
    }

    /// <summary>A building far away, in the colours of the distance.</summary>
    private void Landmark(SKCanvas canvas)
    {
        if (recipe["mark"] is not { } place)
            return;
        using var tint = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(Colours.Mix(Colour("mid", "#7FA883"), sky, .4f).Fade(.5f),
                SKBlendMode.SrcATop)
        };
        var picture = ShapeBook.All.Picture("place", place, recipe);
        canvas.Save();
        canvas.Translate(width * .24f, horizon - (recipe.Has("sea") ? 6 : 18));
        canvas.Scale(width / 1280 * .9f);
        canvas.SaveLayer(picture.Bounds(), tint);
        picture.PaintSoftly(canvas);
        canvas.Restore();
        canvas.Restore();
    }

    private void Hills(SKCanvas canvas)
    {
        SKColor far = Colour("far", "#9DB7C2"), mid = Colour("mid", "#7FA883");
        if (recipe.Has("sea"))
        {
            Landmark(canvas);
            Sea(canvas, mid);
            return;
        }
        Ridge(canvas, horizon - 46, 62, 120, Colours.Mix(far, sky, .3f), Colours.Mix(far, sky, .75f), seed, peaks: true);
        Landmark(canvas);
        Ridge(canvas, horizon - 24, 26, 150, mid, Colours.Mix(mid, sky, .45f), seed + 3);
    }

    private void Sea(SKCanvas canvas, SKColor water)
    {
        var area = new SKRect(0, horizon - 44, width, horizon + 20);
        Fill(canvas, area, Brush.Vertical(area, water.Lit(.3f), water));
        var random = new Random(seed);
        using var wave = Shading.Stroke(SKColors.White.Fade(.5f), 2);
        for (var i = 0; i < 50; i++)
        {
            float x = random.Next((int)width), y = horizon - 38 + random.Next(44);
            canvas.DrawLine(x, y, x + 12 + random.Next(20), y, wave);
        }
    }

    private void Ridge(SKCanvas canvas, float y, float rise, float step, SKColor top, SKColor foot, int wave, bool peaks = false)
    {
        using var hill = Curves.Build(path =>
        {
            path.MoveTo(0, height);
            for (float x = 0; x <= width + 8; x += 8)
                path.LineTo(x, y - Height(x / step, wave, peaks) * rise);
            path.LineTo(width + 8, height);
            path.Close();
        });
        using var paint = Brush.Vertical(new SKRect(0, y - rise, width, y + 120), top, foot);
        canvas.DrawPath(hill, paint);
        canvas.Save();
        canvas.ClipPath(hill, SKClipOperation.Intersect, true);
        using var edge = Brush.Plain(top.Lit(.6f).Fade(.5f));
        Shading.Uncovered(canvas, hill, -4, 5, edge);
        canvas.Restore();
    }

    private static float Height(float x, int wave, bool peaks)
    {
        float sum = 0;
        for (var octave = 1; octave < 5; octave++)
            sum += MathF.Sin(x * octave * 1.7f + wave * 13.1f * octave + MathF.Sin(x * .7f + wave) * 1.3f) / octave;
        return peaks
            ? MathF.Max(
                sum / 2,
                .55f * MathF.Abs(MathF.Sin(x * 2.3f + wave)) + .35f * MathF.Abs(MathF.Sin(x * 5.1f + wave * 2)) - .1f)
            : sum / 2;
    }

    private void PropsAlongHorizon(SKCanvas canvas)
    {
        var names = recipe["props"]!.Split(',');
        if (recipe.Plan == "hall")
        {
            PropsAlongWall(canvas, names);
            return;
        }
        var random = new Random(seed);
        var distance = Colours.Mix(Colour("mid", "#7FA883"), sky, .2f).Fade(.42f);
        for (var i = 0; i < 46; i++)
        {
            var size = (.4f + random.NextSingle() * .24f) * width / 1280;
            Prop(
                canvas, names[random.Next(names.Length)], random.Next(-20, (int)width + 20), horizon - 6 + i * .24f,
                size, random.Next(2) == 0, distance);
        }
    }

    /// <summary>Columns, banners and torches between the windows.</summary>
    private void PropsAlongWall(SKCanvas canvas, string[] names)
    {
        var shade = Colour("wallc", "#B9AE9C").Dim(.2f).Fade(.2f);
        // The second place from each side stays free: a hero stands there, and nothing shall grow out of his head.
        foreach (var i in new[] { 0, 2, 3, 4, 6 })
            Prop(canvas, names[i == 3 ? 2 : 0], i * width / 6, horizon + 14, 1.5f * width / 1280, distance: shade);
    }

    /// <summary>Large props at both sides, in full colour, that frame the field.</summary>
    private void Frame(SKCanvas canvas)
    {
        var names = recipe["props"]!.Split(',');
        var size = width / 1280;
        foreach (var (prop, x, y, scale) in new[]
        {
            (0, 46f, 318f, 1.3f), (2, 110f, 338f, 1f), (1, 1238f, 308f, 1.25f),
            (3, 1176f, 330f, 1f), (4, 128f, 452f, .9f), (2, 18f, 486f, 1.1f), (2, 1168f, 470f, .9f), (3, 1266f, 520f, 1.1f),
            (1, 1262f, 690f, 1.7f), (0, 14f, 706f, 1.8f), (4, 112f, 716f, 1.4f), (3, 1164f, 722f, 1.4f),
        })
            Prop(canvas, names[prop % names.Length], x * size, horizon + (y - 206) * size, scale * size, x > 640);
    }

    /// <summary>The nearest columns of a hall stand beside the field.</summary>
    private void FrameHall(SKCanvas canvas)
    {
        var names = recipe["props"]!.Split(',');
        var size = width / 1280;
        foreach (var (prop, x, y, scale) in new[] { (0, 24f, 400f, 2.5f), (0, 1256f, 400f, 2.5f), (1, 84f, 600f, 1.7f), (1, 1196f, 600f, 1.7f) })
            Prop(canvas, names[prop % names.Length], x * size, horizon + (y - 206) * size, scale * size, x > 640);
    }

    /// <summary>A plant, stone or column; on the field in its full colour, along the horizon mixed with the distance.</summary>
    private void Prop(SKCanvas canvas, string name, float x, float y, float size, bool mirrored = false, SKColor? distance = null)
    {
        using var tint = new SKPaint();
        if (distance is { } far)
            tint.ColorFilter = SKColorFilter.CreateBlendMode(far, SKBlendMode.SrcATop);
        var picture = ShapeBook.All.Picture("prop", name, recipe);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(mirrored ? -size : size, size);
        canvas.SaveLayer(SKRect.Union(picture.Bounds(), new SKRect(-45, -20, 45, 20)), tint);
        using (var shadow = Brush.Blurred(Colours.Hex("#1B1030").Fade(.26f), 3))
            canvas.DrawOval(0, 0, 34, 8, shadow);
        picture.PaintSoftly(canvas);
        canvas.Restore();
        canvas.Restore();
    }

    private void Ground(SKCanvas canvas)
    {
        if (recipe.Plan != "hall")
            Ridge(canvas, horizon + 4, 7, 170, ground.Lit(.2f), ground, seed + 6);
        var area = new SKRect(0, horizon + 14, width, height);
        Fill(canvas, area, Brush.Vertical(area, ground.Lit(.16f), ground, Colours.Mix(ground, ground2, .6f), ground2));
        if (recipe.Plan == "hall" && recipe["specks"] == "tiles")
            return;
        var random = new Random(seed + 1);
        for (var i = 0; i < 64; i++)
        {
            float near = random.NextSingle(), half = (50 + random.Next(130)) * (.4f + near);
            Patch(
                canvas, random, random.Next((int)width), horizon + 30 + near * (height - horizon), half,
                (i % 2 == 0 ? ground.Lit(.35f) : ground2).Fade(.22f), 2 + 3 * near);
        }
        foreach (var (x, y, half) in new[] { (.2f, .3f, 300f), (.72f, .52f, 380f), (.3f, .84f, 420f) }) // clouds pass by
            Patch(
                canvas, random, width * x, horizon + (height - horizon) * y, half * width / 1280,
                ground2.Dim(.3f).Fade(.16f), 26);
    }

    /// <summary>Grass or sand of another tone, with an uneven edge.</summary>
    private static void Patch(SKCanvas canvas, Random random, float x, float y, float half, SKColor colour, float blur)
    {
        var edge = new List<Knot>();
        for (var i = 0; i < 11; i++)
        {
            float angle = i * MathF.Tau / 11, reach = half * (.72f + .4f * random.NextSingle());
            edge.Add(new Knot(new SKPoint(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach * .17f), false));
        }
        using var patch = Curves.Blob(edge);
        using var paint = Brush.Blurred(colour, blur);
        canvas.DrawPath(patch, paint);
    }

    private void Vignette(SKCanvas canvas)
    {
        var night = Colours.Hex("#1A0E2C");
        Fill(canvas, SKRect.Create(width, height),
            Brush.Radial(new(width / 2, height * .48f), width * .62f,
            night.Fade(0), night.Fade(0), night.Fade(.05f), night.Fade(.42f)));
    }

    private static void Fill(SKCanvas canvas, SKRect area, SKPaint paint)
    {
        canvas.DrawRect(area, paint);
        paint.Dispose();
    }
}
