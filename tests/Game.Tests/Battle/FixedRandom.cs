namespace Hexbanner.Tests;

/// <summary>Returns the given random numbers. Asking for more than were given is an error.</summary>
public sealed class FixedRandom(IEnumerable<float> numbers) : IRandom
{
    private readonly Queue<float> left = new(numbers);

    public float value => left.Dequeue();
    public float Range(float min, float max) => left.Dequeue();
    public int Range(int min, int max) => (int)left.Dequeue();
}
