using System.Text.Json.Nodes;

namespace Hexbanner.Studio.World;

/// <summary>A node or a landmark: its position, its icon, and the figure on it.</summary>
public sealed record Spot(string Name, SKPoint At, string? Icon, string? Figure = null);

/// <summary>
/// The layout of the campaign map or of an island, from content/map. The origin is at the upper left and y points down.
/// </summary>
public sealed record Chart(string Name, int Width, int Height, float SpotScale, List<Spot> Spots, List<SKPoint[]> Roads)
{
    public List<Spot> Landmarks { get; init; } = [];

    /// <summary>Moving objects are left out, because the game draws them.</summary>
    public bool IsAlive { get; init; }

    /// <summary>
    /// On a battlefield, the area of the armies: it has calm ground and no objects. Everything is larger, like the figures.
    /// </summary>
    public SKRect? Clearing { get; init; }

    public List<(string Name, float Left)> Regions { get; init; } = [(Name, 0)];

    public static Chart Campaign()
    {
        var map = Read("map");
        var spots = All(map["nodes"]).Select(n => new Spot(
            (string)n["name"]!, Point(n["position"]), (string?)n["icon"], (string?)n["events"]?[0]?["figure"])).ToList();
        var at = spots.ToDictionary(s => s.Name, s => s.At);
        var roads = All(map["roads"]).Select(r => Road(r, at[(string)r["from"]!], at[(string)r["to"]!]));
        return new Chart("campaign", (int)map["size"]![0]!, (int)map["size"]![1]!, 1, spots, [.. roads])
        {
            Landmarks = [.. All(map["landmarks"]).Select(l => new Spot("", Point(l["position"]), (string)l["picture"]!))],
            Regions = [.. All(map["regions"]).Select(r => ((string)r["name"]!, (float)r["left"]!))],
        };
    }

    /// <summary>An island has one road through all its nodes in order.</summary>
    public static IEnumerable<Chart> Islands() => All(Read("islands")["islands"]).Select(island =>
    {
        int width = (int)island["size"]![0]!, height = (int)island["size"]![1]!;
        var spots = All(island["nodes"]).Select(n => new Spot(
            (string)n["name"]!, Point(n["position"]) + new SKPoint(width / 2, height / 2), (string?)n["icon"], (string?)n["figure"])).ToList();
        using var road = Curves.Blob([.. spots.Select(s => new Knot(s.At, false))], closed: false);
        return new Chart((string)island["name"]!, width, height, (float)island["spotScale"]!, spots, [road.Walk(Roadway.Step)]);
    });

    /// <summary>A battle field.</summary>
    public static Chart Field(string name) =>
        new(name, Scenes.Width, Scenes.Height, 1, [], []) { Clearing = new SKRect(176, 214, 1190, 700) };

    private static SKPoint[] Road(JsonNode road, SKPoint from, SKPoint to)
    {
        using var path = Curves.Build(p =>
        {
            p.MoveTo(from);
            p.CubicTo(from + Point(road["a"]), to + Point(road["b"]), to);
        });
        return path.Walk(Roadway.Step);
    }

    private static JsonNode Read(string name) =>
        JsonNode.Parse(File.ReadAllText(Path.Combine(StudioPaths.Project, "content", "map", name + ".json")))!;

    private static IEnumerable<JsonNode> All(JsonNode? list) => list!.AsArray()!;

    private static SKPoint Point(JsonNode? pair) => pair is null ? default : new((float)pair[0]!, -(float)pair[1]!);
}
