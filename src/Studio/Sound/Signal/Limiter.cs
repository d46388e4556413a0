namespace Hexbanner.Studio;

/// <summary>A look-ahead limiter that avoids clipping.</summary>
public static class Limiter
{
    private const int Ahead = 110;

    /// <param name="loops">The end passes into the beginning.</param>
    public static void Run(Sound sound, float ceiling, bool loops)
    {
        if (sound.Peak <= ceiling)
            return;
        var gains = Smallest([.. Enumerable.Range(0, sound.Length).Select(i => Gain(sound, i, ceiling))], loops);
        var length = sound.Length;
        double sum = 0;
        for (var i = -Ahead; i <= Ahead; i++)
            sum += gains[Around(i, length)];
        for (var i = 0; i < length; i++)
        {
            var gain = (float)(sum / (2 * Ahead + 1));
            foreach (var channel in sound.Channels)
                channel[i] *= gain;
            sum += gains[Around(i + Ahead + 1, length)] - gains[Around(i - Ahead, length)];
        }
    }

    private static float Gain(Sound sound, int at, float ceiling)
    {
        var peak = 0f;
        foreach (var channel in sound.Channels)
            peak = Math.Max(peak, Math.Abs(channel[at]));
        return peak > ceiling ? ceiling / peak : 1;
    }

    /// <summary>The sliding minimum around each position.</summary>
    private static float[] Smallest(float[] values, bool loops)
    {
        var result = new float[values.Length];
        // Positions with values smaller than all following ones: the first is the minimum of the window.
        var candidates = new LinkedList<(int At, float Value)>();
        for (var end = -Ahead; end < values.Length + Ahead; end++)
        {
            var value = loops || (end >= 0 && end < values.Length) ? values[Around(end, values.Length)] : 1;
            while (candidates.Last is { } last && last.Value.Value >= value)
                candidates.RemoveLast();
            candidates.AddLast((end, value));
            if (candidates.First!.Value.At < end - 2 * Ahead)
                candidates.RemoveFirst();
            if (end >= Ahead)
                result[end - Ahead] = Math.Min(1, candidates.First.Value.Value);
        }
        return result;
    }

    private static int Around(int at, int length) => (at % length + length) % length;
}
