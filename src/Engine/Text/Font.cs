namespace Hexbanner.Engine;

/// <summary>
/// A typeface. It may consist of several files with different alphabets: each character comes from the first
/// file that has it. Measures come from the files alone, so texts are as wide without a window as with one.
/// </summary>
public sealed class Font : EngineObject
{
    /// <summary>The size in pixels for texts that name none.</summary>
    public int fontSize { get; set; } = 24;

    /// <summary>Glyphs are made when they are needed, at any size.</summary>
    public bool isDynamic => true;

    /// <summary>The face for bold text; without one, letters are thickened.</summary>
    public Font? bold { get; set; }

    /// <summary>Draws from the texture that holds the glyphs.</summary>
    public Material material { get; } = new(Shader.font);

    /// <summary>Raised when glyphs have moved in the texture: who keeps texture places must ask again.</summary>
    public static event Action<Font>? textureRebuilt;

    /// <summary>Reads a font from the contents of its TrueType or OpenType files, the preferred first.</summary>
    public static Font FromFiles(string name, params byte[][] files) => new() { name = name };

    /// <summary>What texts are drawn with that have no font.</summary>
    public static Font? standard { get; set; }

    public bool HasCharacter(char character) => throw new NotImplementedException();

    /// <summary>Draws glyphs into the texture ahead of their use. Size 0 is the font's own.</summary>
    public void RequestCharacters(string text, int size = 0) => throw new NotImplementedException();

    /// <summary>A glyph as it was requested; false when the font has no such character.</summary>
    public bool GetCharacterInfo(char character, out CharacterInfo info, int size = 0) =>
        throw new NotImplementedException();

    internal static void RaiseTextureRebuilt(Font font) => textureRebuilt?.Invoke(font);
}

/// <summary>A glyph in pixels around the pen, y upwards, and its corners in the font's texture.</summary>
public readonly record struct CharacterInfo(
    int minX, int maxX, int minY, int maxY, int advance,
    Vector2 uvBottomLeft, Vector2 uvBottomRight, Vector2 uvTopLeft, Vector2 uvTopRight)
{
    public int glyphWidth => maxX - minX;
    public int glyphHeight => maxY - minY;
}
