namespace Hexbanner.Studio;

/// <summary>
/// Previews for recipe authors: "show Bear" draws all clips of the bear, "show" an overview of everything. They are written to
/// artifacts/show and aren't part of the game.
/// </summary>
public static class Preview
{
    private static readonly SKColor Table = Colours.Hex("#E6D3A8"), Wood = Colours.Hex("#CDB98F"), Meadow = Colours.Hex("#7F9A5A");
    private static readonly string Folder = Path.Combine(StudioPaths.Project, "artifacts", "show");

    public static void Everything()
    {
        var bundles = SpriteFile.Load();
        ParallelJobs.Run(
        [
            () => Figures("creatures", Creatures.Common, 15, .55f), () => Figures("heroes", Creatures.Heroes, 9, .95f), Portraits,
            .. bundles.Where(b => !b.Key.Contains('-')).Select(b => (Action)(() => Sprites(b.Key, b))),
            Effects, () => Scenery("arenas", 4, 318, Battlefields.Names), () => Scenery("scenes", 3, 424, Scenes.Names.Except(Battlefields.Names)),
        ]);
    }

    public static void One(string name)
    {
        var bundles = SpriteFile.Load();
        if (name == "world")
            MapPreview.Write(Folder);
        else if (Creatures.Names.Contains(name))
            Clips(name);
        else if (bundles.Contains(name))
            Sprites(name, bundles[name]);
        else if (Scenes.Names.Contains(name))
            Scenery(name, 1, Scenes.Width, [name]);
        else if (Effect.Load().Find(e => e.Name == name) is { } effect)
            Frames(effect);
        else if (Glyphs.Find(name) is [_, ..] icons)
            Icons(name, icons);
        else
            throw new RecipeError(
                $"nothing is called \"{name}\"; allowed: a creature, hero or face, a bundle of interface sprites, an arena or scene, \"world\", an effect, a word in the names of icons");
    }

    private static void Save(string name, int width, int height, SKColor ground, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(ground);
        draw(canvas);
        new Output(Folder).WritePicture(name + ".png", bitmap);
        Console.WriteLine(Path.Combine(Folder, name + ".png"));
    }

    private static void Figures(string name, IReadOnlyList<Recipe> recipes, int columns, float zoom)
    {
        int width = (int)(215 * zoom), height = (int)(272 * zoom);
        Save(name, columns * width, (recipes.Count + columns - 1) / columns * height + 8, Table, canvas =>
        {
            for (var i = 0; i < recipes.Count; i++)
            {
                float x = (i % columns + .5f) * width, y = (i / columns + 1) * height;
                var figure = Creatures.Make(recipes[i]);
                Kit.At(
                    canvas, x, y - 34 * zoom,
                    zoom * (figure.Plan is "dragon" ? .72f : figure.Plan is "beast" or "machine" or "centaur" ? .86f : 1),
                    () => figure.Draw(canvas));
                Lettering.Draw(canvas, figure.Name, x, y - 4 * zoom, 15, Colours.Ink, Face.Bold);
            }
        });
    }

    private static void Portraits()
    {
        const int tile = 92, columns = 14;
        string[] grounds = ["#5679AE", "#7A5AA8", "#4C9F46", "#A1565A", "#B07A4A", "#3E8C8C"];
        var all = Creatures.Faces.SelectMany((who, i) => new[] { "calm", "happy", "angry" }, (who, face) => (who.Name, Face: face)).ToList();
        Save("faces", columns * tile, (all.Count + columns - 1) / columns * tile, Table, canvas =>
        {
            for (var i = 0; i < all.Count; i++)
                Kit.Portrait(
                    canvas, Kit.Box(i % columns * tile + 6, i / columns * tile + 6, 80, 80), all[i].Name,
                    Colours.Hex(grounds[i / 3 % 6]), 10, all[i].Face);
        });
    }

    /// <summary>A film strip for each clip.</summary>
    private static void Clips(string who)
    {
        const int moments = 11, width = 130, height = 116, label = 190;
        var recipe = Creatures.Recipe(who);
        var clips = Studio.Clips.Of(recipe);
        Save(who, label + moments * width, clips.Count * height, Table, canvas =>
        {
            var figure = Creatures.Make(recipe);
            for (var row = 0; row < clips.Count; row++)
            {
                var (clip, top) = (clips[row], row * height);
                Lettering.Draw(canvas, clip.Name, 12, top + 34, 18, Colours.Ink, Face.Bold, Align.Left);
                Lettering.Draw(canvas, $"{clip.Seconds:0.00} s", 12, top + 58, 17, Colours.Ink, Face.Text, Align.Left);
                Lettering.Draw(
                    canvas, string.Join(' ', clip.Labels.Select(l => l.Name)), 12, top + 80, 15, Colours.Ink, Face.Text,
                    Align.Left);
                for (var i = 0; i < moments; i++)
                {
                    var pose = clip.At(i / (float)(clip.Loop ? moments : moments - 1), figure);
                    Kit.At(
                        canvas, label + (i + .5f) * width, top + height - 14, figure.Plan is "dragon" ? .36f : .45f,
                        () => figure.Draw(canvas, pose));
                }
            }
        });
    }

    private static void Sprites(string bundle, IEnumerable<Sprite> sprites)
    {
        const int width = 1280;
        var places = new List<(Sprite Sprite, int X, int Y)>();
        int x = 6, y = 6, row = 0;
        foreach (var sprite in sprites)
        {
            if (x + sprite.Width > width)
            {
                x = 6;
                y = y + row + 4;
                row = 0;
            }
            places.Add((sprite, x, y));
            x += sprite.Width + 4;
            row = Math.Max(row, sprite.Height);
        }
        Save(
            bundle, width, y + row + 6, Wood,
            canvas => places.ForEach(p => Kit.At(canvas, p.X, p.Y, 1, () => p.Sprite.Paint(canvas))));
    }

    /// <summary>The available icons of the package.</summary>
    private static void Icons(string word, List<string> names)
    {
        const int width = 150, height = 96, columns = 8;
        var rows = (names.Count + columns - 1) / columns;
        Save(word, Math.Min(names.Count, columns) * width, rows * height, Wood, canvas =>
        {
            for (var i = 0; i < names.Count; i++)
            {
                float x = (i % columns + .5f) * width, y = i / columns * height;
                Glyphs.Draw(canvas, names[i], x, y + 38, 60, Colours.Cream);
                Lettering.Draw(canvas, names[i], x, y + 88, 14, Colours.Ink, Face.Text);
            }
        });
    }

    private static void Effects()
    {
        const int cell = 96, frames = 3, columns = 4;
        var effects = Effect.Load();
        Save("effects", columns * frames * cell, (effects.Count + columns - 1) / columns * cell, Meadow, canvas =>
        {
            for (var i = 0; i < effects.Count; i++)
            {
                var effect = effects[i];
                int left = i % columns * frames * cell, top = i / columns * cell;
                for (var j = 0; j < frames; j++)
                    Kit.At(
                        canvas, left + (j + .5f) * cell, top + cell * .5f, cell / 210f * 200 / effect.Size,
                        () => effect.Paint(canvas, .14f + j * .28f));
                Lettering.Draw(canvas, effect.Name, left + 6, top + 16, 15, Colours.Cream, Face.Bold, Align.Left, 2);
            }
        });
    }

    private static void Frames(Effect effect) => Save(effect.Name, effect.Frames * effect.Size, effect.Size, Meadow, canvas =>
    {
        for (var i = 0; i < effect.Frames; i++)
            Kit.At(canvas, (i + .5f) * effect.Size, effect.Size / 2f, 1, () => effect.Paint(canvas, (i + .5f) / effect.Frames));
    });

    private static void Scenery(string file, int columns, int width, IEnumerable<string> all)
    {
        var names = all.ToList();
        var height = width * Scenes.Height / Scenes.Width;
        Save(file, columns * (width + 2), (names.Count + columns - 1) / columns * (height + 2), Table, canvas =>
        {
            for (var i = 0; i < names.Count; i++)
            {
                using var picture = Scenes.Draw(names[i]);
                using var image = SKImage.FromBitmap(picture);
                var place = SKRect.Create(i % columns * (width + 2), i / columns * (height + 2), width, height);
                canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
                Lettering.Draw(
                    canvas, names[i], place.Left + 8, place.Bottom - 8, 18, Colours.Cream, Face.Bold, Align.Left, 2.2f);
            }
        });
    }
}
