namespace Hexbanner;

/// <summary>A line of text in a TrueType font, rendered at a fixed size in pixels.</summary>
public sealed class QvDynamicFontLabel : GlyphLabel
{
    public Font? font;

    /// <summary>By default the material of the font.</summary>
    public Material? material;

    /// <summary>Pixels.</summary>
    public int startSize;

    private bool _rebuilding;

    protected override Material? MaterialOf(int page) => material != null ? material : font!.material;

    protected override void OnStart()
    {
        Font.textureRebuilt += WhenTextureRebuilt;
        base.OnStart();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        Font.textureRebuilt -= WhenTextureRebuilt;
    }

    private void WhenTextureRebuilt(Font rebuilt)
    {
        if (rebuilt == font && !_rebuilding)
            Rebuild();
    }

    protected override void Arrange(List<GlyphQuad> quads)
    {
        if (font == null)
            return;
        _rebuilding = true;
        font.RequestCharacters(text, startSize);
        _rebuilding = false;
        var glyphs = new List<(CharacterInfo Info, bool IsSeen)>();
        foreach (var letter in text)
            if (font.GetCharacterInfo(letter, out var info, startSize))
                glyphs.Add((info, !char.IsWhiteSpace(letter)));
        var pen = FindStart(glyphs);
        foreach (var (info, isSeen) in glyphs)
        {
            if (isSeen)
                quads.Add(MakeQuad(info, pen));
            pen += info.advance * scale.X;
        }
    }

    /// <summary>The width from the left edge of the first letter to the right edge of the last one.</summary>
    private float FindStart(List<(CharacterInfo Info, bool IsSeen)> glyphs)
    {
        if (glyphs.Count == 0)
            return 0;
        var first = glyphs[0].Info.minX;
        var last = glyphs.Sum(glyph => glyph.Info.advance) - glyphs[^1].Info.advance + glyphs[^1].Info.maxX;
        return offset.X - scale.X * alignment switch
        {
            TextAlignment.Left => first,
            TextAlignment.Right => last,
            _ => (first + last) / 2f,
        };
    }

    /// <summary>Aligned to whole units, so that the letters stay sharp.</summary>
    private GlyphQuad MakeQuad(in CharacterInfo glyph, float pen)
    {
        var area = new Rect(
            MathF.Round(glyph.minX * scale.X + pen), MathF.Round(glyph.minY * scale.Y + offset.Y),
            glyph.glyphWidth * scale.X, glyph.glyphHeight * scale.Y);
        return new GlyphQuad(area, Rect.MinMax(
            glyph.uvBottomLeft.X, glyph.uvBottomLeft.Y, glyph.uvTopRight.X, glyph.uvTopRight.Y), 0);
    }
}
