/*
 * Holds the metrics that BitmapFontLoader fills in: glyphs by character and kerning by pair of
 * characters. Enumerating the font yields its characters in the order of the dictionary. The
 * ApplyScale methods return scaled copies, which the loader makes before it stores them.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The metrics of a font whose glyphs are prerendered in textures.</summary>
public sealed class BitmapFont : IEnumerable<BitmapFont.Character>
{
    /// <summary>
    /// Infinity, so no finite width exceeds it.
    /// </summary>
    public const float NoMaxWidth = float.PositiveInfinity;

    /// <param name="X">With Y, Width and Height in texels of the page.</param>
    public readonly record struct GlyphBounds(int X, int Y, int Width, int Height);

    public readonly record struct Character(
        char Char, GlyphBounds Bounds, Vector2 Offset, float Width, float Height, float XAdvance, int TexturePage,
        int Channel)
    {
        public override string ToString() => Char.ToString();

        /// <summary>
        /// Bounds stays as it is, because it locates the glyph in the texture: at scale 0.5 a glyph
        /// of 20 by 30 texels gets Width 10 and Height 15.
        /// </summary>
        public Character ApplyScale(float scale) => this with
        {
            Offset = Offset * scale,
            Width = Width * scale,
            Height = Height * scale,
            XAdvance = XAdvance * scale,
        };
    }

    /// <summary>The kerning between two characters. Equality ignores the amount.</summary>
    public readonly record struct Kerning(char FirstCharacter, char SecondCharacter, float Amount = 0)
    {
        public Kerning ApplyScale(float scale) => this with { Amount = Amount * scale };

        /// <summary>
        /// Lets GetKerning find an entry with a key whose Amount is 0.
        /// </summary>
        public bool Equals(Kerning other) =>
            (FirstCharacter, SecondCharacter) == (other.FirstCharacter, other.SecondCharacter);

        /// <summary>
        /// Must use the same two fields as Equals. Each character fills 16 bits, so different pairs
        /// get different codes: 'A' (65) and 'V' (86) give 65 * 65536 + 86 = 4259926.
        /// </summary>
        public override int GetHashCode() => FirstCharacter << 16 | SecondCharacter;

        public override string ToString() => $"{FirstCharacter} to {SecondCharacter} = {Amount}";
    }

    public readonly record struct Page(int Id, string FileName)
    {
        public override string ToString() => $"{Id} ({Path.GetFileName(FileName)})";
    }

    public readonly record struct FontPadding(float Top, float Right, float Bottom, float Left);

    public string FamilyName = "";
    public int FontSize;
    public bool Bold;
    public bool Italic;
    public string Charset = "";
    public bool Unicode;
    public float StretchedHeight;
    public bool Smoothed;
    public int SuperSampling;
    public FontPadding Padding;
    public Vector2 Spacing;
    public int OutlineSize;
    public float LineHeight;
    public float BaseHeight;
    public IntVector2 TextureSize;
    public bool Packed;
    public int AlphaChannel;
    public int RedChannel;
    public int GreenChannel;
    public int BlueChannel;
    public Page[] Pages = [];
    public readonly Dictionary<char, Character> Characters = [];
    /// <summary>
    /// The amount is repeated as the value, since a lookup returns the value and not the stored
    /// key.
    /// </summary>
    public readonly Dictionary<Kerning, float> Kernings = [];

    /// <summary>
    /// A pair without an entry gives 0. The order counts: "AV" and "VA" are separate pairs.
    /// </summary>
    public float GetKerning(char previous, char current) => Kernings.GetValueOrDefault(new(previous, current));

    public IEnumerator<Character> GetEnumerator() => Characters.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
