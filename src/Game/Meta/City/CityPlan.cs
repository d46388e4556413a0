using System.Text.Json;

namespace Hexbanner;

/// <summary>Positions of buildings, animations and people, in units from the center of the background, y upwards.</summary>
public sealed record CityPlan(
    Vector2 size, float frontHeight, Dictionary<string, CityPlan.Building> buttons, CityPlan.Figure[] movers,
    CityPlan.Figure[] friends, CityPlan.Figure[] extras)
{
    private static readonly JsonSerializerOptions options = new() { Converters = { new PointConverter() } };

    private const string Path = "Backdrops/names";

    static CityPlan() => Resources.AddReader<CityPlan, CityPlan>(
        [".json"], static content => JsonSerializer.Deserialize<SceneryFile>(content, options)!.city, static (_, plan) => plan);

    public static CityPlan Load() => Resources.Load<CityPlan>(Path)!;

    /// <summary>Reads the file in the background.</summary>
    public static void Prefetch() => Resources.Prefetch<CityPlan>([Path]);

    public sealed record Building(Vector2 at, Vector2 plate, Vector2 mark, Vector2[] tap, Figure[] movers);

    /// <summary>A sprite with its position. A negative scale mirrors it.</summary>
    public sealed record Figure(string name, Vector2 at, float scale);

    private sealed record SceneryFile(CityPlan city);
}
