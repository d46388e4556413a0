namespace Hexbanner.Studio;

/// <summary>A deterministic random number generator.</summary>
public struct SeededRandom(ulong seed)
{
    // Mixed, because sequences with neighbouring seeds would otherwise be shifted copies of each other, which is audible as
    // ringing.
    private ulong state = Mix(seed + 0x1234567);

    /// <summary>A uniform random number from 0 to 1.</summary>
    public double Next() => (Mix(state += 0x9E3779B97F4A7C15UL) >> 11) * (1.0 / (1UL << 53));

    /// <summary>A uniform random number from -1 to 1.</summary>
    public double Signed() => Next() * 2 - 1;

    /// <summary>An approximately normal random number, limited to 3.5.</summary>
    public double Normal() => (Next() + Next() + Next() + Next() - 2) * 1.732;

    public static ulong Seed(string name)
    {
        var hash = 14695981039346656037;
        foreach (var letter in name)
            hash = (hash ^ letter) * 1099511628211;
        return hash;
    }

    private static ulong Mix(ulong value)
    {
        value = (value ^ (value >> 30)) * 0xBF58476D1CE4E5B9UL;
        value = (value ^ (value >> 27)) * 0x94D049BB133111EBUL;
        return value ^ (value >> 31);
    }
}
