namespace Hexbanner;

public static class QvUtilities
{
    /// <summary>Interpolates integers. Each one, including both ends, has the same share of t from 0 to 1.</summary>
    public static int LerpInt(int from, int to, float t)
    {
        var steps = Math.Abs((double)to - from) + 1;
        var step = Math.Floor(steps * t);
        var value = to >= from ? from + step : from - step;
        return (int)Math.Clamp(value, Math.Min(from, to), Math.Max(from, to));
    }

    /// <summary>The same, but the ends are only returned for exactly 0 and 1, unless there is no integer between them.</summary>
    public static int LerpIntStrict(int from, int to, float t)
    {
        if (t == 0)
            return from;
        if (t == 1)
            return to;
        var value = LerpInt(from, to, t);
        var (low, high) = (Math.Min(from, to) + 1, Math.Max(from, to) - 1);
        return value < low ? low : Math.Min(value, high);
    }

    /// <summary>The product of two factors between 0 and 1; exactly 0 or 1 at both ends.</summary>
    public static float Mul01(float a, float b)
    {
        if (a >= 1 && b >= 1)
            return 1;
        return a <= 0 || b <= 0 ? 0 : a * b;
    }

    public static T Sign<T>(int value, T negative, T zero, T positive) =>
        value == 0 ? zero : value < 0 ? negative : positive;

    public static T Sign<T>(float value, T negative, T zero, T positive) =>
        value < 0 ? negative : value > 0 ? positive : zero;

    /// <summary>The same search as in <see cref="Utilities"/>, by a key of the items.</summary>
    public static int BinarySearchFirst<T, TKey>(
        IReadOnlyList<T> list, TKey key, Func<T, TKey> keyFunc, Comparison<TKey> comparison) =>
        Utilities.BinarySearchFirst(list, key, (item, wanted) => comparison(keyFunc(item), wanted));

    /// <summary>A stable sort in place, for short arrays that are nearly sorted.</summary>
    public static void BubbleSort<T>(T[] array, Comparison<T> comparison)
    {
        for (var i = 0; i < array.Length - 1; i++)
        {
            var isSorted = true;
            for (var j = array.Length - 2; j >= i; j--)
            {
                if (comparison(array[j + 1], array[j]) >= 0)
                    continue;
                (array[j], array[j + 1]) = (array[j + 1], array[j]);
                isSorted = false;
            }
            if (isSorted)
                return;
        }
    }
}
