using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner.Studio;

/// <summary>The output folder of a maker. Paths are those used by the game, with "/" and a file extension.</summary>
public sealed class Output(string folder)
{
    private static readonly JsonSerializerOptions Compact = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
    };

    public void Write(string path, byte[] content)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }

    /// <summary>Uses camel case and omits default values.</summary>
    public void WriteJson(string path, object content) => Write(path, JsonSerializer.SerializeToUtf8Bytes(content, Compact));

    public void WritePicture(string path, SKBitmap picture)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        Write(path, data.ToArray());
    }
}
