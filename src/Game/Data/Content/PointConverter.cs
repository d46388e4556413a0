/*
 * Lets JsonSerializer read a Vector2 from an array of numbers, so that [3, 4] becomes x 3 and y 4;
 * writing isn't supported.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner;

/// <summary>Reads points in the studio's format: [x, y].</summary>
internal sealed class PointConverter : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // Consumes the whole array and stops on its closing bracket, as a converter must.
        var point = JsonSerializer.Deserialize<float[]>(ref reader, options)!;
        return new Vector2(point[0], point[1]);
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
