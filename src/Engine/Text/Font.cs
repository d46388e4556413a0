using System.Globalization;

namespace Hexbanner.Engine;

/// <summary>
/// A typeface. It may consist of several files with different alphabets: each character comes from the first
/// file that has it. Measures come from the files alone, so texts are as wide without a window as with one.
/// </summary>
public sealed partial class Font : EngineObject
{
    private const float AdvanceWithoutFile = 0.5f;

    private static readonly List<Font> known = [];

    private readonly Dictionary<char, FontGlyph> glyphs = [];
    private readonly FontFile[] files;

    private Font(FontFile[] files)
    {
        this.files = files;
        material = new Material(Shader.font, GlyphAtlas.shared.texture);
        known.Add(this);
    }

    /// <summary>What texts are drawn with that name no font. Where there is none, letters are measured and not seen.</summary>
    public static Font standard
    {
        get => field ??= Resources.Load<Font>("Fonts/Text") ?? new Font([]) { name = "none" };
        set;
    }

    /// <summary>Reads a font from the contents of its TrueType or OpenType files, the preferred first.</summary>
    public static Font FromFiles(string name, params byte[][] files) =>
        new([.. files.Select(file => new FontFile(file))]) { name = name };

    /// <summary>The size for texts that name none.</summary>
    public int fontSize { get; set; } = 24;

    /// <summary>The face for bold text; without one, letters are thickened.</summary>
    public Font? bold { get; set; }

    /// <summary>Draws from the texture that holds the glyphs.</summary>
    public Material material { get; }

    /// <summary>Parts of an em: the distance of lines, what lies above and below the line that letters stand on.</summary>
    public float lineHeight => files.Length == 0 ? 1.2f : ascent + descent + files[0].lineGap;
    public float ascent => files.Length == 0 ? 0.9f : files[0].ascent;
    public float descent => files.Length == 0 ? 0.3f : files[0].descent;
    public float capitals => files.Length == 0 ? 0.7f : files[0].capitals;

    public bool HasCharacter(char character) => FindIn(files, character).File is not null;

    /// <summary>The glyph for a character; a question mark for what the font lacks.</summary>
    internal FontGlyph GlyphOf(char character)
    {
        if (glyphs.TryGetValue(character, out var glyph))
            return glyph;
        glyph = FindIn(files, character);
        if (glyph.File is null)
            glyph = IsInvisible(character) ? default
                : files.Length == 0 ? new FontGlyph(null, character, 0, AdvanceWithoutFile)
                : FindIn(files, '?');
        return glyphs[character] = glyph;
    }

    private static FontGlyph FindIn(FontFile[] files, char character)
    {
        foreach (var file in files)
            if (file.GlyphOf(character) is var number and not 0)
                return new FontGlyph(file, character, number, file.AdvanceOf(number));
        return default;
    }

    private static bool IsInvisible(char character) =>
        char.IsLowSurrogate(character) || char.GetUnicodeCategory(character)
            is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark;
}

/// <summary>A character in the file that draws it; the advance is in parts of an em.</summary>
internal readonly record struct FontGlyph(FontFile? File, char Character, int Number, float Advance)
{
    /// <summary>How much closer or wider the next glyph stands, in parts of an em.</summary>
    public float KerningTo(FontGlyph next) =>
        File is not null && ReferenceEquals(File, next.File) ? File.KerningOf(Number, next.Number) : 0;
}
