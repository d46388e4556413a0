using Hexbanner.Studio.World;

namespace Hexbanner.Studio;

/// <summary>The land with the game's markers, icons and figures, to check their readability.</summary>
internal static class MapPreview
{
    private const float Scale = 1080f / 768, FigureScale = .44f;

    private static readonly Dictionary<string, Sprite> Icons = MapIcons.All().ToDictionary(s => s.Name);

    /// <summary>"show world" writes an image for each screen of the campaign and one for each island.</summary>
    public static void Write(string folder)
    {
        var output = new Output(folder);
        Parallel.ForEach(Chart.Islands().Prepend(Chart.Campaign()), chart =>
        {
            var land = new Land(chart);
            var width = Math.Min(Scenes.Width, chart.Width);
            Parallel.For(0, (chart.Width + width - 1) / width, i =>
            {
                using var picture = Draw(land, Math.Min(i * width, chart.Width - width), width);
                output.WritePicture($"map-{chart.Name}-{i}.png", picture);
            });
        });
    }

    /// <summary>The hero stands on the third visible node without an icon; all nodes before it are done.</summary>
    public static SKBitmap Draw(Land land, int left, int width)
    {
        var chart = land.Chart;
        var bitmap = land.Draw((int)(left * Scale), (int)(width * Scale), Scale);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(Scale);
        canvas.Translate(-left, 0);
        var spots = chart.Spots.FindAll(s => s.At.X > left - 100 && s.At.X < left + width + 100);
        var hero = spots.Where(s => s.Icon is null && s.At.X > left + 150).ElementAt(2);
        foreach (var dot in chart.Roads.SelectMany(road => road.Where((_, i) => i % 4 == 2)))
            Things.Draw(canvas, "road_dot", dot.X, dot.Y, 5 + 9 * chart.SpotScale);
        foreach (var spot in spots.OrderBy(s => s.At.Y))
            Kit.At(canvas, spot.At.X, spot.At.Y, chart.SpotScale, () =>
            {
                if (Icons.GetValueOrDefault(spot.Icon ?? "") is { } icon)
                    Kit.At(canvas, -icon.Pivot.X, -icon.Pivot.Y, 1, () => icon.Paint(canvas));
                var done = chart.Spots.IndexOf(spot) < chart.Spots.IndexOf(hero);
                var who = spot == hero ? "KnightsCommon" : done ? null : spot.Figure;
                if (spot.Icon != "bonfire")
                    MapNode.Draw(canvas, 0, 0, spot == hero ? "active" : who != null || spot.Icon != null ? "common" : done ? "done" : "battle");
                if (who != null)
                    Kit.At(canvas, 0, 0, FigureScale, () =>
                    {
                        canvas.Scale(spot == hero ? 1 : -1, 1);
                        Creatures.Make(who).Draw(canvas);
                    });
            });
        return bitmap;
    }
}
