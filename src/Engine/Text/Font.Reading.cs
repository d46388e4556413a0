using System.Text.Json;

namespace Hexbanner.Engine;

/// <summary>A font as a resource: a JSON file that names the font's files and the font for bold text.</summary>
public sealed partial class Font
{
    private sealed record Description(string[] files, string? bold = null);

    static Font() => Resources.AddReader([".json"], Read);

    private static Font Read(string path, byte[] content)
    {
        var description = JsonSerializer.Deserialize<Description>(content, JsonSerializerOptions.Strict)!;
        var files = Array.ConvertAll(
            description.files, file => Resources.Load<byte[]>(file) ?? throw new FileNotFoundException($"There is no \"{file}\"."));
        var font = FromFiles(path, files);
        font.bold = description.bold is null ? null : Resources.Load<Font>(description.bold);
        return font;
    }
}
