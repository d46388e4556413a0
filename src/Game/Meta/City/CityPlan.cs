using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner;

/// <summary>Where the parts of the painted city stand, in units from the middle of its picture, y upwards.</summary>
public sealed record CityPlan(
    Vector2 size, Dictionary<string, CityPlan.Building> buttons, CityPlan.Figure[] movers,
    CityPlan.Figure[] friends, CityPlan.Figure[] extras)
{
    private static readonly JsonSerializerOptions options = new() { Converters = { new PointConverter() } };

    static CityPlan() => Resources.AddReader<CityPlan>(
        [".json"], (_, bytes) => JsonSerializer.Deserialize<SceneryFile>(bytes, options)!.city);

    public sealed record Building(Vector2 at, Vector2 plate, Vector2 mark, Vector2[] tap, Figure[] movers);

    /// <summary>A negative scale mirrors it.</summary>
    public sealed record Figure(string name, Vector2 at, float scale);

    private sealed record SceneryFile(CityPlan city);

    private sealed class PointConverter : JsonConverter<Vector2>
    {
        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var point = JsonSerializer.Deserialize<float[]>(ref reader, options)!;
            return new Vector2(point[0], point[1]);
        }

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }
}
