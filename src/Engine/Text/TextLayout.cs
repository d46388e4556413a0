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

    /// <summary>Whether a line may end with neither a short word nor the noun before a number (<see cref="LineBreaks"/>).</summary>
    private bool keepsWordsTogether;

    /// <summary>The start of the words that stay together with the current one, and of those before them.</summary>
    private int groupStart, previousGroupStart;

    /// <summary>How many bold tags are open.</summary>
    private int bolds;

    public ReadOnlySpan<PlacedGlyph> glyphs => CollectionsMarshal.AsSpan(placed);
    public int lineCount => lineWidths.Count;
    public float width { get; private set; }

    /// <summary>Whether a word is wider than the lines, and so continues on the next one.</summary>
    public bool hasSplitWord { get; private set; }

    /// <param name="room">Lines break to stay within this width; 0 breaks none.</param>
    public void Arrange(string text, Font font, bool isBold, bool hasTags, float room, TextAlignment alignment)
    {
        placed.Clear();
        lineWidths.Clear();
        colors.Clear();
        bolds = isBold ? 1 : 0;
        hasSplitWord = false;
        foreach (var range in text.AsSpan().Split('\n'))
        {
            AddParagraph(text.AsSpan(range), font, hasTags, room, isEven: alignment == TextAlignment.Center);
            hasSplitWord |= splitWords > 0;
        }
        Align(alignment);
    }

    /// <summary>Breaks a paragraph into as few lines as possible, and keeps words together if that needs no further line.</summary>
    /// <param name="isEven">
    /// Balances the line lengths: a single word below a long line would look bad, so lines get no more width than their number needs.
    /// </param>
    private void AddParagraph(ReadOnlySpan<char> paragraph, Font font, bool hasTags, float room, bool isEven)
    {
        const float Precision = 0.5f;
        var (firstGlyph, firstLine, outerBolds, outerColors) = (placed.Count, lineWidths.Count, bolds, colors.ToArray());
        keepsWordsTogether = false;
        AddLines(paragraph, font, hasTags, room);
        var (end, split) = (lineWidths.Count, splitWords);
        if (end - firstLine < 2)
            return;
        keepsWordsTogether = true;
        Restart();
        AddLines(paragraph, font, hasTags, room);
        if (lineWidths.Count > end || splitWords > split)
        {
            keepsWordsTogether = false;
            Restart();
            AddLines(paragraph, font, hasTags, room);
        }
        if (!isEven)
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
        lineStart = wordStart = previousWordStart = groupStart = previousGroupStart = placed.Count;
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
        // A dash stays on the line of the word before it, and a number like 22 560 is one word.
        if (wordStart == placed.Count && (character == '—' || ContinuesNumber(character)))
            (wordStart, groupStart) = (previousWordStart, groupStart == placed.Count ? previousGroupStart : groupStart);
        if (keepsWordsTogether && groupStart == placed.Count && placed.Count - 2 >= lineStart
            && LineBreaks.KeepsNumber(placed[^2].Glyph.Character, character))
            groupStart = previousGroupStart;
        if (room > 0 && !isSpace && placed.Count > lineStart && pen + glyph.Advance > room)
            Break();
        placed.Add(new PlacedGlyph(glyph, pen, lineWidths.Count, colors.TryPeek(out var color) ? color : null,
            isBold && font.bold is null));
        pen += glyph.Advance;
        if (!isSpace)
            return;
        if (!keepsWordsTogether || !KeepsNextWord())
            (previousGroupStart, groupStart) = (groupStart, placed.Count);
        else if (char.IsAsciiDigit(placed[wordStart].Glyph.Character))
            groupStart = wordStart; // "20 knights" matters more than the word before them
        (previousWordStart, wordStart) = (wordStart, placed.Count);
    }

    private bool ContinuesNumber(char character) => char.IsAsciiDigit(character) && placed.Count - 2 >= lineStart
        && placed[^1].Glyph.Character == ' ' && char.IsAsciiDigit(placed[^2].Glyph.Character);

    private bool KeepsNextWord()
    {
        Span<char> word = stackalloc char[LineBreaks.LongestBound];
        var length = placed.Count - 1 - wordStart;
        if (length < 1 || length > word.Length)
            return false;
        for (var i = 0; i < length; i++)
            word[i] = placed[wordStart + i].Glyph.Character;
        return LineBreaks.KeepsNextWord(word[..length]);
    }

    /// <summary>Moves the last word to a new line, or breaks it if it fills the whole line.</summary>
    private void Break()
    {
        var from = groupStart > lineStart ? groupStart : wordStart > lineStart ? wordStart : placed.Count;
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
        lineStart = previousWordStart = groupStart = previousGroupStart = from;
        wordStart = Math.Max(wordStart, from);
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
