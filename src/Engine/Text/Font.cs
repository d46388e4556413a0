using System.Globalization;

namespace Hexbanner.Engine;

/// <summary>
/// A font. It may consist of several files with different alphabets: each character is taken from the first file that contains
/// it. The metrics are read from the files, so that texts have the same size without a window.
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

    /// <summary>The default font. If it doesn't exist, text is measured but invisible.</summary>
    public static Font standard
    {
        get => field ??= Resources.Load<Font>("Fonts/Text") ?? new Font([]) { name = "none" };
        set;
    }

    /// <summary>Creates a font from TrueType or OpenType files, the preferred one first.</summary>
    public static Font FromFiles(string name, params byte[][] files) =>
        new([.. files.Select(file => new FontFile(file))]) { name = name };

    /// <summary>The default size.</summary>
    public int fontSize { get; set; } = 24;

    /// <summary>The font for bold text; without one, letters are emboldened.</summary>
    public Font? bold { get; set; }

    /// <summary>Uses the texture that contains the glyphs.</summary>
    public Material material { get; }

    /// <summary>In em: the distance between lines, and the height above and below the baseline.</summary>
    public float lineHeight => files.Length == 0 ? 1.2f : ascent + descent + files[0].lineGap;
    public float ascent => files.Length == 0 ? 0.9f : files[0].ascent;
    public float descent => files.Length == 0 ? 0.3f : files[0].descent;
    public float capitals => files.Length == 0 ? 0.7f : files[0].capitals;

    public bool HasCharacter(char character) => FindIn(files, character).File is not null;

    /// <summary>The glyph of a character; a question mark if it is missing.</summary>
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

/// <summary>A character and its font file; the advance is in em.</summary>
internal readonly record struct FontGlyph(FontFile? File, char Character, int Number, float Advance)
{
    /// <summary>The kerning to the next glyph in em.</summary>
    public float KerningTo(FontGlyph next) =>
        File is not null && ReferenceEquals(File, next.File) ? File.KerningOf(Number, next.Number) : 0;
}
