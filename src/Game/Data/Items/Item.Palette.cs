/*
 * Loads the item definitions once, on first use, and serves lookups by name and filtered lists
 * from that shared sorted array.
 */
namespace Hexbanner;

public partial class Item
{
    private static Item[]? _palette;

    /// <summary>All items, sorted by class name.</summary>
    public static Item[] EnsurePalette()
    {
        if (_palette is not null)
            return _palette;
        // A world reset drops the array, so the next call loads it again.
        World.onReset += () => _palette = null;
        return _palette = [.. Resources.LoadAll<Item>("Items").OrderBy(item => item.className, StringComparer.Ordinal)];
    }

    public static Item? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var palette = EnsurePalette();
        // Binary search works only because the palette is sorted by the same ordinal comparison.
        var place = Utilities.BinarySearchFirst(palette, name, (item, sought) => string.CompareOrdinal(item.className, sought));
        return place < 0 ? null : palette[place];
    }

    public static List<Item> FindFilterSort(Predicate<Item>? filter = null, Comparison<Item>? sort = null) =>
        Utilities.FilterSort(EnsurePalette(), filter, sort);
}
