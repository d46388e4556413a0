using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner;

/// <summary>Reads atlases and bundles as the studio writes them; see docs/content.md.</summary>
internal static class SpriteFiles
{
    private static readonly JsonSerializerOptions options = new(JsonSerializerOptions.Strict)
    {
        IncludeFields = true,
        // The studio leaves out what is 0, also in a rectangle.
        RespectRequiredConstructorParameters = false,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>To be called by the classes that are read, when they are first used.</summary>
    public static void AddReader<T>() where T : class =>
        Resources.AddReader([".json"], static (_, content) => JsonSerializer.Deserialize<T>(content, options)!);
}
