namespace Hexbanner;

public static partial class Utilities
{
    public static int BinarySearchFirst<ItemType, ValueType>(
        IReadOnlyList<ItemType> list, ValueType value, BinarySearchComparer<ItemType, ValueType> comparer) =>
        BinarySearchFirst(list, value, 0, list.Count, comparer);

    /// <summary>
    /// The index of the first match between <paramref name="start"/> and <paramref name="end"/> (exclusive) in a sorted list, or
    /// the bitwise complement of the index at which the value would be inserted.
    /// </summary>
    public static int BinarySearchFirst<ItemType, ValueType>(
        IReadOnlyList<ItemType> list, ValueType value, int start, int end,
        BinarySearchComparer<ItemType, ValueType> comparer)
    {
        var (below, found) = (start - 1, end);
        while (below + 1 != found)
        {
            var middle = (below + found) / 2;
            if (comparer(list[middle], value) < 0)
                below = middle;
            else
                found = middle;
        }
        return found < end && comparer(list[found], value) == 0 ? found : ~found;
    }

    /// <summary>A random index, weighted; -1 if all weights are 0. Always takes one random number.</summary>
    /// <param name="range">Draws a number from the first up to, but not including, the second.</param>
    public static int PickByWeight(IEnumerable<int> weights, Func<int, int, int> range)
    {
        int[] shares = [.. weights];
        var drawn = range(0, Math.Max(0, shares.Sum()));
        for (var i = 0; i < shares.Length; i++)
        {
            if (drawn < shares[i])
                return i;
            drawn -= shares[i];
        }
        return -1;
    }

    /// <summary>Returns a new list. Unlike <see cref="List{T}.Sort()"/>, the sort is stable.</summary>
    public static List<T> FilterSort<T>(IEnumerable<T> entries, Predicate<T>? filter, Comparison<T>? sort)
    {
        var found = entries.Where(entry => filter is null || filter(entry));
        return [.. sort is null ? found : found.Order(Comparer<T>.Create(sort))];
    }

    /// <summary>Takes exactly one random number for each element, so that seeded sequences stay the same.</summary>
    public static void Shuffle<T>(IList<T> list, IRandom? random = null)
    {
        random ??= DefaultRandom.instance;
        for (var n = list.Count; n > 0; n--)
        {
            var k = random.Range(0, n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }
}
