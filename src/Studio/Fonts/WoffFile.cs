using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;

namespace Hexbanner.Studio;

/// <summary>Converts a web font (WOFF 1) into the TrueType or OpenType file that the game reads.</summary>
internal static class WoffFile
{
    private const int HeaderSize = 44, EntrySize = 20;

    private sealed record Table(uint Tag, uint CheckSum, byte[] Content);

    public static byte[] Unpack(byte[] woff)
    {
        if (U32(woff, 0) != 0x774F4646)
            throw new InvalidDataException("this is no WOFF file");
        var tables = Enumerable.Range(0, BinaryPrimitives.ReadUInt16BigEndian(woff.AsSpan(12)))
            .Select(i => Read(woff, HeaderSize + i * EntrySize)).ToList();
        return Write(U32(woff, 4), tables);
    }

    private static Table Read(byte[] woff, int entry)
    {
        int offset = (int)U32(woff, entry + 4), packed = (int)U32(woff, entry + 8), size = (int)U32(woff, entry + 12);
        var content = new byte[size];
        if (packed == size)
            Array.Copy(woff, offset, content, 0, size);
        else
        {
            using var unpacked = new ZLibStream(new MemoryStream(woff, offset, packed), CompressionMode.Decompress);
            unpacked.ReadExactly(content);
        }
        return new Table(U32(woff, entry), U32(woff, entry + 16), content);
    }

    private static byte[] Write(uint flavour, List<Table> tables)
    {
        var search = 16 << BitOperations.Log2((uint)tables.Count);
        var place = 12 + 16 * tables.Count;
        var file = new byte[place + tables.Sum(t => Aligned(t.Content.Length))];
        BinaryPrimitives.WriteUInt32BigEndian(file, flavour);
        foreach (var (at, value) in new[]
        {
            (4, tables.Count), (6, search), (8, BitOperations.Log2((uint)tables.Count)),
            (10, 16 * tables.Count - search)
        })
            BinaryPrimitives.WriteUInt16BigEndian(file.AsSpan(at), (ushort)value);
        for (var i = 0; i < tables.Count; i++)
        {
            var table = tables[i];
            uint[] entry = [table.Tag, table.CheckSum, (uint)place, (uint)table.Content.Length];
            for (var field = 0; field < 4; field++)
                BinaryPrimitives.WriteUInt32BigEndian(file.AsSpan(12 + 16 * i + 4 * field), entry[field]);
            table.Content.CopyTo(file, place);
            place += Aligned(table.Content.Length);
        }
        return file;
    }

    private static int Aligned(int size) => (size + 3) & ~3;

    private static uint U32(byte[] bytes, int at) => BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(at));
}
