using System.Text.Json;

namespace Hexbanner.Engine;

/// <summary>
/// A font is defined by a small JSON file: <c>{ "files": ["Text-Latin.ttf", "Text-Cyrillic.ttf"], "bold": "TextBold" }</c>. The
/// referenced files are in the same folder.
/// </summary>
public sealed partial class Font
{
    private sealed record Description(string[] files, string? bold = null, int fontSize = 24);

    static Font() => Resources.AddReader<Font>([".json"], Read);

    private static Font Read(string path, byte[] content)
    {
        var description = JsonSerializer.Deserialize<Description>(content, JsonSerializerOptions.Strict)!;
        var folder = path[..(path.LastIndexOf('/') + 1)];
        var files = description.files.Select(file => Resources.Load<byte[]>(folder + file)
            ?? throw new FileNotFoundException($"there is no \"{folder + file}\""));
        var font = FromFiles(path, [.. files]);
        font.fontSize = description.fontSize;
        if (description.bold is { } bold)
            font.bold = Resources.Load<Font>(folder + bold);
        return font;
    }
}
