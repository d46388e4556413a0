/*
 * Builds a font file in memory for the text tests, so that expected widths can be added up by
 * hand. File fills the tables, Kerning makes the one for the pair, and Join puts a directory in
 * front of them. Numbers are big-endian and many offsets are literal, so adding or dropping a
 * field means recounting the offsets that point past it.
 */
namespace Hexbanner.Engine.Tests.Text;

/// <summary>
/// Makes small font files that have measures and no shapes. An em is 1000: letters reach 800 up and 200 down,
/// and "V" stands 100 closer after "A".
/// </summary>
internal static class TestFont
{
    public static Font Latin => Font.FromFiles("latin", File(('A', 600), ('V', 600), ('i', 200), (' ', 250), ('?', 500)));

    public static byte[] File(params (char Character, int Advance)[] letters)
    {
        // The groups of the cmap have to ascend by character. A letter's place here plus one is
        // its glyph number, as glyph 0 stands for missing characters.
        var glyphs = letters.OrderBy(letter => letter.Character).ToArray();
        var (head, hhea, hmtx) = (new Table().Fill(54), new Table().Fill(36), new Table());
        head.Put16(18, 1000);
        hhea.Put16(4, 800);
        hhea.Put16(6, -200);
        hhea.Put16(34, glyphs.Length + 1);
        hmtx.Add16(500, 0);
        var cmap = new Table().Add16(0, 1, 3, 10).Add32(12).Add16(12, 0).Add32(16 + 12 * glyphs.Length, 0, glyphs.Length);
        for (var i = 0; i < glyphs.Length; i++)
        {
            hmtx.Add16(glyphs[i].Advance, 0);
            cmap.Add32(glyphs[i].Character, glyphs[i].Character, i + 1);
        }
        // A letter that isn't in the font gives -1 + 1 = 0, so the pair then names glyph 0 and the
        // table keeps its form.
        var (a, v) = (Array.FindIndex(glyphs, g => g.Character == 'A') + 1, Array.FindIndex(glyphs, g => g.Character == 'V') + 1);
        return Join(("head", head), ("hhea", hhea), ("hmtx", hmtx), ("cmap", cmap), ("GPOS", Kerning(a, v, -100)));
    }

    private static Table Kerning(int first, int second, int distance)
    {
        // The feature list starts at byte 10, after these five numbers, and takes 14 bytes; hence
        // 24 for the lookups.
        var table = new Table().Add16(1, 0, 0, 10, 24);
        table.Add16(1).AddText("kern").Add16(8, 0, 1, 0); // features, then one feature with lookup 0
        table.Add16(1, 4); // lookups
        table.Add16(2, 0, 1, 8); // the lookup: pairs
        table.Add16(1, 18, 4, 0, 1, 12); // pairs by glyph: one set
        table.Add16(1, second, distance);
        return table.Add16(1, 1, first); // the glyphs that come first
    }

    private static byte[] Join(params (string Name, Table Table)[] tables)
    {
        var file = new Table().Add32(0x10000).Add16(tables.Length, 0, 0, 0);
        // 12 bytes of header and 16 per table: with five tables the first one starts at 92.
        var start = 12 + 16 * tables.Length;
        foreach (var (name, table) in tables)
        {
            file.AddText(name).Add32(0, start, table.Bytes.Count);
            start += table.Bytes.Count;
        }
        return [.. file.Bytes, .. tables.SelectMany(table => table.Table.Bytes)];
    }

    private sealed class Table
    {
        public List<byte> Bytes { get; } = [];

        public Table Fill(int size)
        {
            Bytes.AddRange(new byte[size]);
            return this;
        }

        /// <summary>
        /// A negative value is stored as two's complement: -200 becomes FF 38.
        /// </summary>
        public void Put16(int at, int value) => (Bytes[at], Bytes[at + 1]) = ((byte)(value >> 8), (byte)value);

        public Table Add16(params int[] values)
        {
            foreach (var value in values)
                Bytes.AddRange([(byte)(value >> 8), (byte)value]);
            return this;
        }

        public Table Add32(params int[] values)
        {
            foreach (var value in values)
                Add16(value >> 16, value);
            return this;
        }

        public Table AddText(string text)
        {
            Bytes.AddRange(text.Select(character => (byte)character));
            return this;
        }
    }
}
