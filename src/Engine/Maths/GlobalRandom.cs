using System.Globalization;

namespace Hexbanner.Engine;

/// <summary>The state of a random number generator, which can be converted to a string and back.</summary>
public readonly record struct RandomState(ulong a, ulong b)
{
    public override string ToString() => $"{a:x16}{b:x16}";

    public static bool TryParse(string? text, out RandomState state)
    {
        state = default;
        if (text is not { Length: 32 }
            || !ulong.TryParse(text.AsSpan(0, 16), NumberStyles.AllowHexSpecifier, null, out var a)
            || !ulong.TryParse(text.AsSpan(16), NumberStyles.AllowHexSpecifier, null, out var b)
            || (a | b) == 0)
            return false;
        state = new RandomState(a, b);
        return true;
    }
}

/// <summary>
/// The global random number generator. Code that needs its own sequence stores a <see cref="state"/>, sets it temporarily and
/// restores the previous one.
/// </summary>
public static class GlobalRandom
{
    public static RandomState state { get; set; } = FromSeed((ulong)DateTime.UtcNow.Ticks);

    public static void Seed(int seed) => state = FromSeed((uint)seed);

    /// <summary>From 0 (inclusive) to 1 (exclusive).</summary>
    public static float value => (Next() >> 40) * (1f / (1 << 24));

    public static float Range(float min, float max) => min + (max - min) * value;

    /// <summary>
    /// From <paramref name="min"/> up to, but not including, <paramref name="max"/>; the minimum if the range is empty.
    /// </summary>
    public static int Range(int min, int max)
    {
        if (max <= min)
            return min;
        var count = (uint)((long)max - min);
        return (int)(min + (long)((Next() >> 32) * count >> 32));
    }

    // xorshift128+: a small state, and sufficient quality for games.
    private static ulong Next()
    {
        var (x, y) = (state.a, state.b);
        var sum = x + y;
        x ^= x << 23;
        state = new RandomState(y, x ^ y ^ (x >> 18) ^ (y >> 5));
        return sum;
    }

    private static RandomState FromSeed(ulong seed) => new(Scatter(seed + 1), Scatter(seed + 0x9E3779B97F4A7C15));

    /// <summary>Mixes the seed, so that neighbouring seeds result in different sequences.</summary>
    private static ulong Scatter(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EB;
        return value ^ (value >> 31);
    }
}
