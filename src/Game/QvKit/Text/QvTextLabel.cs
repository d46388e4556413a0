namespace Hexbanner;

/// <summary>A line of text in a bitmap font, such as the numbers on the battle field.</summary>
public sealed class QvTextLabel : GlyphLabel
{
    public QvBitmapFont? font;

    /// <summary>The initial text is a localization key.</summary>
    public bool isLocalized;

    protected override string shownStartText =>
        isLocalized && startText != "" ? Localization.GetMessage(startText) : startText;

    protected override Material? MaterialOf(int page) => font!.GetPageMaterial(page);

    protected override void Arrange(List<GlyphQuad> quads)
    {
        if (font == null || font.GetFontData() is not { } data)
            return;
        var (pen, previous) = (0f, '\0');
        foreach (var letter in text)
        {
            // Missing characters are skipped.
            if (!data.Characters.TryGetValue(letter, out var glyph))
                continue;
            if (previous != '\0')
                pen += data.GetKerning(previous, letter) * scale.X;
            previous = letter;
            if (!char.IsWhiteSpace(letter))
                quads.Add(MakeQuad(glyph, pen, data.TextureSize));
            pen += glyph.XAdvance * scale.X;
        }
        Align(quads);
    }

    private GlyphQuad MakeQuad(in BitmapFont.Character glyph, float pen, IntVector2 texture)
    {
        var area = new Rect(
            pen + glyph.Offset.X * scale.X, offset.Y - (glyph.Offset.Y + glyph.Height) * scale.Y,
            glyph.Width * scale.X, glyph.Height * scale.Y);
        var (place, width, height) = (glyph.Bounds, (float)texture.x, (float)texture.y);
        var uv = new Rect(
            place.X / width, 1 - (place.Y + place.Height) / height, place.Width / width, place.Height / height);
        return new GlyphQuad(area, uv, glyph.TexturePage);
    }

    /// <summary>Aligned by the visible glyphs, not by the line's advance width: the offset only has a vertical effect.</summary>
    private void Align(List<GlyphQuad> quads)
    {
        if (quads.Count == 0)
            return;
        var (first, last) = (quads.Min(quad => quad.Area.xMin), quads.Max(quad => quad.Area.xMax));
        var shift = alignment switch
        {
            TextAlignment.Left => first,
            TextAlignment.Right => last,
            _ => (first + last) / 2,
        };
        for (var i = 0; i < quads.Count; i++)
            quads[i] = quads[i] with { Area = quads[i].Area with { x = quads[i].Area.x - shift } };
    }
}
