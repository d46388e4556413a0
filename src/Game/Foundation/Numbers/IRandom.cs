namespace Hexbanner;

public interface IRandom
{
    /// <summary>From 0 up to, but not including, 1.</summary>
    float value { get; }

    float Range(float min, float max);

    /// <summary>From <paramref name="min"/> up to, but not including, <paramref name="max"/>.</summary>
    int Range(int min, int max);
}

/// <summary>The random numbers of <see cref="GlobalRandom"/>, for callers without a generator of their own.</summary>
public sealed class DefaultRandom : IRandom
{
    public static readonly DefaultRandom instance = new();

    public float value => GlobalRandom.value;

    public float Range(float min, float max) => GlobalRandom.Range(min, max);

    public int Range(int min, int max) => GlobalRandom.Range(min, max);
}
