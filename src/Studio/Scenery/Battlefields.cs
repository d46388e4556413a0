using Hexbanner.Studio.World;

namespace Hexbanner.Studio;

/// <summary>
/// The backgrounds of battles, from recipes/world/fields.txt. They are painted by the same code as the map, see <see
/// cref="Land"/>.
/// </summary>
internal static class Battlefields
{
    /// <summary>The height at which the ground begins.</summary>
    private const float Horizon = 150;

    /// <summary>A battlefield with its alternative names in the game.</summary>
    private static readonly List<string[]> Fields =
    [
        .. RecipeFiles.Sections("world/fields.txt").Where(s => s.Name != Plan.SharedField)
            .GroupBy(s => s.Lines, s => s.Name).Select(names => names.ToArray()),
    ];

    public static IEnumerable<string> Names => Fields.Select(names => names[0]);

    public static Dictionary<string, string> Aliases =>
        Fields.SelectMany(names => names[1..], (names, alias) => (alias, names[0])).ToDictionary();

    /// <summary>The colour of the tile grid on each ground: dark on snow and sand.</summary>
    public static Dictionary<string, string> TileLines =>
        Names.ToDictionary(name => name, name => new Plan(Chart.Field(name)).RegionStyles[0].Recipe["hexes"] ?? "#FFFFFF");

    /// <param name="horizon">Moved down, it brings the whole field nearer.</param>
    public static void Paint(SKCanvas canvas, string name, float horizon = Horizon)
    {
        if (!Names.Contains(name))
            throw RecipeError.Unknown("arena", name, Names);
        var (zoom, pixels) = (horizon / Horizon, canvas.TotalMatrix.ScaleX);
        var (left, width) = (Scenes.Width * (zoom - 1) / 2 * pixels, Scenes.Width * pixels);
        using var field = new Land(Chart.Field(name)).Draw((int)left, (int)width, pixels * zoom);
        using var image = SKImage.FromBitmap(field);
        canvas.DrawImage(image, SKRect.Create(Scenes.Width, Scenes.Height * zoom), new SKSamplingOptions(SKFilterMode.Linear));
    }
}
