/*
 * Finds the kerning of two glyphs in the font's own units, which FontFile divides by em. The
 * constructor only collects the places of the pair tables that "kern" features use; Of searches
 * them on demand and remembers each result. Look finds the first glyph through Covered, then the
 * value through FindSecond or, for tables with classes, through ClassOf. Places are absolute
 * positions in the content, while offsets stored in the font count from the start of the table
 * that holds them.
 */
using static System.Buffers.Binary.BinaryPrimitives;

namespace Hexbanner.Engine;

/// <summary>Reads pair kerning from a font's glyph positioning table ("GPOS").</summary>
internal sealed class PairKerning
{
    private const int PairLookup = 2;
    private const int ExtensionLookup = 9;
    private const int MovesAdvance = 4;

    private readonly byte[] content;
    private readonly List<int> pairTables = [];
    private readonly Dictionary<int, int> known = [];

    /// <param name="start">0 when the font has no such table.</param>
    public PairKerning(byte[] content, int start)
    {
        this.content = content;
        if (start == 0)
            return;
        var features = start + U16(start + 6);
        var lookups = start + U16(start + 8);
        // Several features may name the same lookup: the set keeps it once, and its ascending
        // order decides which table Of asks first.
        var used = new SortedSet<int>();
        for (var i = 0; i < U16(features); i++)
        {
            var record = features + 2 + 6 * i;
            if (!content.AsSpan(record, 4).SequenceEqual("kern"u8))
                continue;
            var feature = features + U16(record + 4);
            for (var j = 0; j < U16(feature + 2); j++)
                used.Add(U16(feature + 4 + 2 * j));
        }
        foreach (var lookup in used)
            AddLookup(lookups + U16(lookups + 2 + 2 * lookup));
    }

    private void AddLookup(int lookup)
    {
        for (var i = 0; i < U16(lookup + 4); i++)
        {
            var (kind, table) = (U16(lookup), lookup + U16(lookup + 6 + 2 * i));
            // An extension only wraps another table: it holds the real kind and a 32-bit offset.
            // Without this step, pairs stored this way would get no kerning.
            if (kind == ExtensionLookup)
                (kind, table) = (U16(table + 2), table + (int)ReadUInt32BigEndian(content.AsSpan(table + 4)));
            if (kind == PairLookup)
                pairTables.Add(table);
        }
    }

    public int Of(int first, int second)
    {
        if (pairTables.Count == 0)
            return 0;
        // Glyph numbers up to 65535 can't collide: 3 and 5 give 196613.
        var pair = first << 16 | second;
        if (known.TryGetValue(pair, out var distance))
            return distance;
        // A found 0 ends the search too; only null leads to the next table. If no table has the
        // pair, 0 is remembered.
        foreach (var table in pairTables)
            if (Look(table, first, second) is { } found)
            {
                distance = found;
                break;
            }
        return known[pair] = distance;
    }

    /// <summary>Null when this table doesn't contain the pair.</summary>
    private int? Look(int table, int first, int second)
    {
        var covered = Covered(table + U16(table + 2), first);
        if (covered < 0)
            return null;
        var (format, other) = (U16(table + 4), U16(table + 6));
        // Each bit set in a format stands for two bytes. With the formats 5 and 0, a value takes 4
        // bytes, and the advance is 2 bytes into it.
        var valueSize = SizeOf(format) + SizeOf(other);
        int value;
        if (U16(table) == 1)
        {
            if (FindSecond(table + U16(table + 10 + 2 * covered), second, 2 + valueSize) is not { } record)
                return null;
            value = record + 2;
        }
        else
        {
            // Once the first glyph is covered, this branch has a value for any second one. Row 1
            // and column 2 in a table of 3 columns with 2-byte values lie 10 bytes after the 16
            // bytes of the header.
            var row = ClassOf(table + U16(table + 8), first);
            var column = ClassOf(table + U16(table + 10), second);
            value = table + 16 + (row * U16(table + 14) + column) * valueSize;
        }
        // Placement values precede the change of the advance.
        return (format & MovesAdvance) == 0 ? 0 : S16(value + SizeOf(format & (MovesAdvance - 1)));
    }

    private static int SizeOf(int format) => 2 * int.PopCount(format);

    private int? FindSecond(int set, int second, int recordSize)
    {
        // The records have to be in ascending order of the second glyph. An empty set makes high
        // -1, so the result is null.
        var (low, high) = (0, U16(set) - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var record = set + 2 + middle * recordSize;
            var glyph = U16(record);
            if (glyph == second)
                return record;
            if (glyph < second)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return null;
    }

    /// <summary>The index of a glyph in a coverage table; -1 if it isn't there.</summary>
    private int Covered(int list, int glyph)
    {
        var count = U16(list + 2);
        if (U16(list) == 1)
        {
            for (var i = 0; i < count; i++)
                if (U16(list + 4 + 2 * i) == glyph)
                    return i;
            return -1;
        }
        for (var i = 0; i < count; i++)
        {
            var range = list + 4 + 6 * i;
            // If a range from 10 to 20 starts with index 5, glyph 12 has index 7.
            if (glyph >= U16(range) && glyph <= U16(range + 2))
                return U16(range + 4) + glyph - U16(range);
        }
        return -1;
    }

    /// <summary>
    /// A glyph that isn't listed belongs to class 0, which has a row and a column like the others.
    /// </summary>
    private int ClassOf(int classes, int glyph)
    {
        if (U16(classes) == 1)
        {
            var place = glyph - U16(classes + 2);
            return place >= 0 && place < U16(classes + 4) ? U16(classes + 6 + 2 * place) : 0;
        }
        for (var i = 0; i < U16(classes + 2); i++)
        {
            var range = classes + 4 + 6 * i;
            if (glyph >= U16(range) && glyph <= U16(range + 2))
                return U16(range + 4);
        }
        return 0;
    }

    private int U16(int at) => ReadUInt16BigEndian(content.AsSpan(at));
    private int S16(int at) => ReadInt16BigEndian(content.AsSpan(at));
}
