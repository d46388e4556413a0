namespace Hexbanner.Engine;

/// <summary>Glyphs in whole pixels, for code that builds its own meshes.</summary>
public sealed partial class Font
{
    private const int MaxBitmapSize = 512;

    /// <summary>Fired when glyphs were moved within the texture: cached texture coordinates are invalid then.</summary>
    public static event Action<Font>? textureRebuilt;

    internal static void RaiseTextureRebuilt()
    {
        foreach (var font in known)
            textureRebuilt?.Invoke(font);
    }

    /// <summary>Renders glyphs into the texture in advance. Size 0 is the font's default.</summary>
    public void RequestCharacters(string text, int size = 0)
    {
        foreach (var character in text)
            GetCharacterInfo(character, out _, size);
    }

    /// <summary>The metrics of a glyph in pixels; false when the font has no such character.</summary>
    public bool GetCharacterInfo(char character, out CharacterInfo info, int size = 0)
    {
        info = default;
        var pixels = Math.Min(size > 0 ? size : fontSize, MaxBitmapSize);
        var glyph = FindIn(files, character);
        if (glyph.File is null)
            return false;
        var picture = GlyphAtlas.shared.Get(new GlyphKey(glyph, pixels));
        var uv = GlyphAtlas.shared.PlaceOf(picture);
        info = new CharacterInfo(
            picture.Left, picture.Left + picture.Width, picture.Top - picture.Height, picture.Top,
            (int)MathF.Round(glyph.Advance * pixels),
            uv.min, new Vector2(uv.xMax, uv.yMin), new Vector2(uv.xMin, uv.yMax), new Vector2(uv.xMax, uv.yMax));
        return true;
    }
}

/// <summary>A glyph in pixels relative to the pen, y upwards, and its texture coordinates.</summary>
public readonly record struct CharacterInfo(
    int minX, int maxX, int minY, int maxY, int advance,
    Vector2 uvBottomLeft, Vector2 uvBottomRight, Vector2 uvTopLeft, Vector2 uvTopRight)
{
    public int glyphWidth => maxX - minX;
    public int glyphHeight => maxY - minY;
}
