using static System.Buffers.Binary.BinaryPrimitives;

namespace Hexbanner.Engine;

/// <summary>
/// The metrics of a TrueType or OpenType file in em. They are parsed here, because Raylib rounds them to pixels and doesn't
/// support kerning; this way texts have the same layout at every size.
/// </summary>
internal sealed class FontFile
{
    private static int lastId;

    private readonly Dictionary<string, int> tables = [];
    private readonly Dictionary<int, int> glyphs = [];
    private readonly PairKerning kerning;
    private readonly float em;
    private readonly int highest;
    private readonly int lowest;
    private readonly int metrics;
    private readonly int metricCount;

    public FontFile(byte[] content)
    {
        this.content = content;
        try
        {
            for (var i = 0; i < U16(4); i++)
                tables[System.Text.Encoding.ASCII.GetString(content, 12 + 16 * i, 4)] = (int)U32(12 + 16 * i + 8);
            em = U16(tables["head"] + 18);
            var lines = tables["hhea"];
            (highest, lowest) = (S16(lines + 4), S16(lines + 6));
            lineGap = S16(lines + 8) / em;
            metricCount = U16(lines + 34);
            metrics = tables["hmtx"];
            capitals = CapitalsHeight();
            ReadCharacters(tables["cmap"]);
            kerning = new PairKerning(content, tables.GetValueOrDefault("GPOS"));
        }
        catch (Exception error) when (error is KeyNotFoundException or ArgumentOutOfRangeException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("This is no complete TrueType or OpenType font.", error);
        }
    }

    public int id { get; } = ++lastId;
    public byte[] content { get; }

    /// <summary>The height of letters above the baseline.</summary>
    public float ascent => highest / em;
    public float descent => -lowest / em;
    public float lineGap { get; }
    public float capitals { get; }

    /// <summary>The baseline within a line of a given height in pixels, from the top, rounded down.</summary>
    public int BaseIn(int lineSize) => (int)(highest * (lineSize / (float)(highest - lowest)));

    /// <summary>The glyph index of a character; 0 if it is missing.</summary>
    public int GlyphOf(int character) => glyphs.GetValueOrDefault(character);

    public float AdvanceOf(int glyph) => U16(metrics + 4 * Math.Min(glyph, metricCount - 1)) / em;

    /// <summary>The kerning between two glyphs; negative values move them closer.</summary>
    public float KerningOf(int first, int second) => kerning.Of(first, second) / em;

    private float CapitalsHeight()
    {
        // The field exists since version 2 of the table.
        var height = tables.TryGetValue("OS/2", out var style) && U16(style) >= 2 ? S16(style + 88) : 0;
        return height > 0 ? height / em : 0.7f;
    }

    private void ReadCharacters(int map)
    {
        for (var i = 0; i < U16(map + 2); i++)
        {
            var part = map + (int)U32(map + 4 + 8 * i + 4);
            switch (U16(part))
            {
                case 4: ReadSegments(part); break;
                case 12: ReadGroups(part); break;
            }
        }
    }

    private void ReadSegments(int part)
    {
        var doubled = U16(part + 6);
        for (var at = 0; at < doubled; at += 2)
        {
            var last = U16(part + 14 + at);
            var first = U16(part + 16 + doubled + at);
            var shift = U16(part + 16 + 2 * doubled + at);
            var rangePlace = part + 16 + 3 * doubled + at;
            var range = U16(rangePlace);
            for (var character = first; character <= last && character < 0xFFFF; character++)
            {
                var glyph = range == 0 ? character : U16(rangePlace + range + 2 * (character - first));
                if (glyph != 0)
                    AddCharacter(character, glyph + shift & 0xFFFF);
            }
        }
    }

    private void ReadGroups(int part)
    {
        for (var i = 0; i < U32(part + 12); i++)
        {
            var group = part + 16 + 12 * i;
            var (first, last, glyph) = (U32(group), U32(group + 4), U32(group + 8));
            for (var character = first; character <= last; character++)
                AddCharacter((int)character, (int)(glyph + character - first));
        }
    }

    private void AddCharacter(int character, int glyph)
    {
        if (glyph != 0)
            glyphs[character] = glyph;
    }

    private int U16(int at) => ReadUInt16BigEndian(content.AsSpan(at));
    private int S16(int at) => ReadInt16BigEndian(content.AsSpan(at));
    private uint U32(int at) => ReadUInt32BigEndian(content.AsSpan(at));
}
