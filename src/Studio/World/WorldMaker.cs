namespace Hexbanner.Studio.World;

/// <summary>The land of the campaign map in sheets, the two islands, and the bundle "MapIcons".</summary>
public sealed class WorldMaker : Maker
{
    /// <summary>Pixels per unit: sharp in a window with a height of 1080 pixels.</summary>
    public const float Scale = 1.5f;

    /// <summary>In units. Sheets overlap, so that no gap appears between them at any window size.</summary>
    private const int SheetStep = 1280, Overlap = 2;

    public override string[] Sources => [.. ImageSources.All, "World", "recipes/world", "../../content/map"];

    public override IEnumerable<Action> Jobs(Output output)
    {
        var chart = Chart.Campaign() with { IsAlive = true };
        var land = new Lazy<Land>(() => new Land(chart));
        var sheets = Enumerable.Range(0, (chart.Width + SheetStep - 1) / SheetStep)
            .Select(i => new { Name = $"campaign_{i}", Left = i * SheetStep, Width = Math.Min(SheetStep + Overlap, chart.Width - i * SheetStep) })
            .ToList();
        return
        [
            .. sheets.Select(s => (Action)(() => Write(output, s.Name, land.Value, s.Left, s.Width))),
            .. Chart.Islands().Select(island => (Action)(() => Write(output, island.Name, new Land(island), 0, island.Width))),
            () => output.WriteJson("Map/sheets.json", sheets),
            () => output.WriteJson("Map/life.json", land.Value.Moving),
            () => SpriteAtlas.Write(output, "SpriteBundles/Atlases/MapLife", land.Value.Moving.Sprites, Scale),
            () => output.WriteJson("SpriteBundles/MapLife.json", new { AtlasNames = new[] { "MapLife", "CityLife" } }),
            () => SpriteAtlas.Write(output, "SpriteBundles/Atlases/MapIcons", [.. MapIcons.All().Select(s => new Animation(s.Name, [s]))], Scale),
            () => output.WriteJson("SpriteBundles/MapIcons.json", new { AtlasNames = new[] { "MapIcons" } }),
        ];
    }

    private static void Write(Output output, string name, Land land, int left, int width)
    {
        using var bitmap = land.Draw((int)(left * Scale), (int)(width * Scale), Scale);
        using var pixels = bitmap.PeekPixels();
        using var data = pixels.Encode(new SKJpegEncoderOptions(86, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore))!;
        output.Write($"Map/{name}.jpg", data.ToArray());
    }
}
