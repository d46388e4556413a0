namespace Hexbanner.Engine;

/// <summary>The positions of letters, for text editing. The text must have neither markup nor line breaks.</summary>
public sealed partial class TextMesh
{
    /// <summary>
    /// The box of a letter with the height of its line, in local units; after the last letter one without width.
    /// </summary>
    public Rect AreaOf(int index)
    {
        var lines = Arranged();
        var glyphs = lines.glyphs;
        var (x, end, line) = (0f, 0f, 0);
        if (index < glyphs.Length)
        {
            x = glyphs[index].X;
            line = glyphs[index].Line;
            var isLast = index + 1 == glyphs.Length || glyphs[index + 1].Line != line;
            end = isLast ? x + glyphs[index].Glyph.Advance : glyphs[index + 1].X;
        }
        else if (glyphs.Length > 0)
        {
            x = end = glyphs[^1].X + glyphs[^1].Glyph.Advance;
            line = glyphs[^1].Line;
        }
        var low = firstBase - line * lineStep - usedFont.descent;
        return new Rect((left + x) * em, low * em, (end - x) * em, (usedFont.ascent + usedFont.descent) * em);
    }

    /// <summary>The index of the letter before which the caret is nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var lines = Arranged();
        var glyphs = lines.glyphs;
        var line = (int)MathF.Round((firstBase + usedFont.capitals / 2 - point.Y / em) / lineStep);
        line = Math.Clamp(line, 0, lines.lineCount - 1);
        var x = point.X / em - left;
        var index = 0;
        for (var i = 0; i < glyphs.Length && glyphs[i].Line <= line; i++)
        {
            // After the last space of a line the caret would be on the next one.
            var endsLine = i + 1 < glyphs.Length && glyphs[i + 1].Line > line;
            if (glyphs[i].Line < line || (x > glyphs[i].X + glyphs[i].Glyph.Advance / 2 && !endsLine))
                index = i + 1;
        }
        return index;
    }
}
