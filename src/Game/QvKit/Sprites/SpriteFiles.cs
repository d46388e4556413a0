using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner;

/// <summary>Reads atlases and bundles as the studio writes them; see docs/sprites.md.</summary>
internal static class SpriteFiles
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerOptions.Strict)
    {
        IncludeFields = true,
        Converters = { new JsonStringEnumConverter(), new RectConverter(), new PaddingConverter() },
    };

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered)
            return;
        isRegistered = true;
        Resources.AddReader([".json"], Read<QvSpriteAtlas>);
        Resources.AddReader([".json"], Read<QvSpriteBundle>);
    }

    private static T Read<T>(string path, byte[] content) where T : class =>
        JsonSerializer.Deserialize<T>(content, options)!;

    private sealed class RectConverter : JsonConverter<Rect>
    {
        public override Rect Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var (x, y, width, height) = ReadFour(ref reader);
            return new Rect(x, y, width, height);
        }

        public override void Write(Utf8JsonWriter writer, Rect value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }

    private sealed class PaddingConverter : JsonConverter<Padding>
    {
        public override Padding Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var (top, right, bottom, left) = ReadFour(ref reader);
            return new Padding(top, right, bottom, left);
        }

        public override void Write(Utf8JsonWriter writer, Padding value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }

    private static (float, float, float, float) ReadFour(ref Utf8JsonReader reader)
    {
        Span<float> numbers = stackalloc float[4];
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new FormatException("Four numbers in brackets are expected.");
        foreach (ref var number in numbers)
        {
            reader.Read();
            number = reader.GetSingle();
        }
        if (!reader.Read() || reader.TokenType != JsonTokenType.EndArray)
            throw new FormatException("Four numbers in brackets are expected.");
        return (numbers[0], numbers[1], numbers[2], numbers[3]);
    }
}
