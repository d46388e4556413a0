using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <param name="X">From the left edge of the block, in parts of an em.</param>
/// <param name="Color">From a tag; null for that of the label.</param>
/// <param name="IsThickened">Bold, in a font that has no bold letters.</param>
internal record struct PlacedGlyph(FontGlyph Glyph, float X, int Line, Color32? Color, bool IsThickened);

/// <summary>
/// Arranges the letters of a text in lines. All lengths are in em, so that a change of size needs no new layout.
/// </summary>
internal sealed class TextLayout
{
    private readonly List<PlacedGlyph> placed = [];
    private readonly List<float> lineWidths = [];
    private readonly Stack<Color32> colors = new();

    private float pen;
    private int lineStart;
    private int wordStart;
    private int previousWordStart;
    private int splitWords;

    /// <summary>How many bold tags are open.</summary>
    private int bolds;

    public ReadOnlySpan<PlacedGlyph> glyphs => CollectionsMarshal.AsSpan(placed);
    public int lineCount => lineWidths.Count;
    public float width { get; private set; }

    /// <param name="room">Lines break to stay within this width; 0 breaks none.</param>
    public void Arrange(string text, Font font, bool isBold, bool hasTags, float room, TextAlignment alignment)
    {
        placed.Clear();
        lineWidths.Clear();
        colors.Clear();
        bolds = isBold ? 1 : 0;
        foreach (var range in text.AsSpan().Split('\n'))
        {
            if (alignment == TextAlignment.Center && room > 0)
                AddEvenLines(text.AsSpan(range), font, hasTags, room);
            else
                AddLines(text.AsSpan(range), font, hasTags, room);
        }
        Align(alignment);
    }

    /// <summary>
    /// Balances the line lengths of a paragraph: a single word below a long line would look bad, so lines get no more width than
    /// their number needs.
    /// </summary>
    private void AddEvenLines(ReadOnlySpan<char> paragraph, Font font, bool hasTags, float room)
    {
        const float Precision = 0.5f;
        var (firstGlyph, firstLine, outerBolds, outerColors) = (placed.Count, lineWidths.Count, bolds, colors.ToArray());
        AddLines(paragraph, font, hasTags, room);
        var (end, split) = (lineWidths.Count, splitWords);
        if (end - firstLine < 2)
            return;
        for (var tooLittle = 0f; room - tooLittle > Precision;)
        {
            var middle = (room + tooLittle) / 2;
            Restart();
            AddLines(paragraph, font, hasTags, middle);
            if (lineWidths.Count > end || splitWords > split)
                tooLittle = middle;
            else
                room = middle;
        }
        Restart();
        AddLines(paragraph, font, hasTags, room);

        void Restart()
        {
            placed.RemoveRange(firstGlyph, placed.Count - firstGlyph);
            lineWidths.RemoveRange(firstLine, lineWidths.Count - firstLine);
            bolds = outerBolds;
            colors.Clear();
            for (var i = outerColors.Length - 1; i >= 0; i--)
                colors.Push(outerColors[i]);
        }
    }

    private void AddLines(ReadOnlySpan<char> paragraph, Font font, bool hasTags, float room)
    {
        pen = 0;
        lineStart = wordStart = previousWordStart = placed.Count;
        splitWords = 0;
        for (var i = 0; i < paragraph.Length; i++)
        {
            if (hasTags && paragraph[i] == '<' && Markup.Read(paragraph[i..], out var length, out var color) is var tag and not Tag.None)
            {
                bolds += tag == Tag.Bold ? 1 : tag == Tag.EndOfBold ? -1 : 0;
                if (tag == Tag.Color)
                    colors.Push(color);
                else if (tag == Tag.EndOfColor)
                    colors.TryPop(out _);
                i += length - 1;
            }
            else
                Add(paragraph[i], font, bolds > 0, room);
        }
        lineWidths.Add(pen);
    }

    private void Add(char character, Font font, bool isBold, float room)
    {
        var face = isBold ? font.bold ?? font : font;
        var glyph = face.GlyphOf(character);
        if (placed.Count > lineStart)
            pen += placed[^1].Glyph.KerningTo(glyph);
        var isSpace = character == ' ';
        // A dash stays on the line of the word before it.
        if (character == '—' && wordStart == placed.Count)
            wordStart = previousWordStart;
        if (room > 0 && !isSpace && placed.Count > lineStart && pen + glyph.Advance > room)
            Break();
        placed.Add(new PlacedGlyph(glyph, pen, lineWidths.Count, colors.TryPeek(out var color) ? color : null,
            isBold && font.bold is null));
        pen += glyph.Advance;
        if (isSpace)
            (previousWordStart, wordStart) = (wordStart, placed.Count);
    }

    /// <summary>Moves the last word to a new line, or breaks it if it fills the whole line.</summary>
    private void Break()
    {
        var from = wordStart > lineStart ? wordStart : placed.Count;
        splitWords += from == placed.Count && placed[^1].Glyph.Character != ' ' ? 1 : 0;
        var shift = from < placed.Count ? placed[from].X : pen;
        var end = from;
        while (end > lineStart && placed[end - 1].Glyph.Character == ' ')
            end--;
        lineWidths.Add(end > lineStart ? placed[end - 1].X + placed[end - 1].Glyph.Advance : 0);
        foreach (ref var glyph in CollectionsMarshal.AsSpan(placed)[from..])
        {
            glyph.X = glyph.X - shift;
            glyph.Line = glyph.Line + 1;
        }
        pen -= shift;
        lineStart = wordStart = previousWordStart = from;
    }

    private void Align(TextAlignment alignment)
    {
        width = 0;
        foreach (var line in lineWidths)
            width = Math.Max(width, line);
        if (alignment == TextAlignment.Left || lineCount < 2)
            return;
        var part = alignment == TextAlignment.Center ? 0.5f : 1;
        foreach (ref var glyph in CollectionsMarshal.AsSpan(placed))
            glyph.X += (width - lineWidths[glyph.Line]) * part;
    }
}
