namespace Hexbanner.Engine;

/// <summary>
/// Sorts the renderers of a camera. A radix sort: the time doesn't depend on how much has moved, and equal keys keep the order of
/// creation.
/// </summary>
internal sealed class DrawOrder
{
    private readonly record struct Entry(ulong Key, Renderer Renderer);

    private const int DigitBits = 11;
    private const int Digits = 6;

    private readonly int[] places = new int[1 << DigitBits];
    private Entry[] entries = [];
    private Entry[] spare = [];
    private int count;

    /// <summary>The number of visible renderers; access them by index, from back to front.</summary>
    public int Gather(Camera camera)
    {
        var all = Renderers.all;
        if (entries.Length < all.Length)
        {
            entries = new Entry[all.Length * 2];
            spare = new Entry[all.Length * 2];
        }
        Array.Clear(entries, 0, count);
        count = 0;
        var isSorted = true;
        foreach (var renderer in all)
        {
            if ((camera.cullingMask & 1 << renderer.gameObject.layer) == 0)
                continue;
            var key = KeyOf(renderer);
            isSorted &= count == 0 || entries[count - 1].Key <= key;
            entries[count++] = new Entry(key, renderer);
        }
        if (!isSorted)
            Sort();
        return count;
    }

    public Renderer this[int index] => entries[index].Renderer;

    private static ulong KeyOf(Renderer renderer)
    {
        // The bits of a float are ordered like its value if the sign is handled; "+ 0" converts -0 to 0.
        var bits = BitConverter.SingleToUInt32Bits(renderer.drawDepth + 0f);
        var rising = (bits & 0x8000_0000) != 0 ? ~bits : bits | 0x8000_0000;
        return (ulong)~rising << 32 | (uint)renderer.sortingOrder ^ 0x8000_0000;
    }

    private void Sort()
    {
        for (var digit = 0; digit < Digits; digit++)
        {
            var shift = digit * DigitBits;
            Array.Clear(places);
            for (var i = 0; i < count; i++)
                places[Digit(entries[i].Key, shift)]++;
            if (places[Digit(entries[0].Key, shift)] == count)
                continue;
            var next = 0;
            foreach (ref var place in places.AsSpan())
                (place, next) = (next, next + place);
            for (var i = 0; i < count; i++)
                spare[places[Digit(entries[i].Key, shift)]++] = entries[i];
            (entries, spare) = (spare, entries);
        }
        Array.Clear(spare, 0, count);
    }

    private static int Digit(ulong key, int shift) => (int)(key >> shift) & (1 << DigitBits) - 1;
}
