namespace Hexbanner.Studio;

/// <summary>
/// Chooses three voices for each chord with the smallest movement from the previous chord, avoiding parallel fifths and octaves.
/// </summary>
public sealed class Voicing(int low)
{
    private const int Reach = 17;

    private int[]? before;
    private int lastBass = -1;

    public int[] Next(Chord chord)
    {
        var pool = Enumerable.Range(low, Reach).Where(p => chord.Tones.Contains(p % 12)).ToArray();
        int[] best = [];
        var least = double.MaxValue;
        for (var i = 0; i < pool.Length; i++)
            for (var j = i + 1; j < pool.Length; j++)
                for (var k = j + 1; k < pool.Length; k++)
                {
                    int[] voices = [pool[i], pool[j], pool[k]];
                    var cost = Sound(chord, voices) + (
                        before is null ? Math.Abs(voices[0] - low - 3) * .3 : Movement(chord, voices, before));
                    if (cost < least)
                    {
                        least = cost;
                        best = voices;
                    }
                }
        lastBass = chord.Bass;
        return before = best;
    }

    /// <summary>The penalty for missing notes and for intervals that are too wide or too narrow.</summary>
    private static double Sound(Chord chord, int[] voices)
    {
        var tones = voices.Select(p => p % 12).Distinct().ToArray();
        var cost = 4 * (Math.Min(3, chord.Tones.Length) - tones.Length) + Math.Max(0, voices[2] - voices[0] - 12) * .7;
        // Chords of four notes keep the last one, which is characteristic.
        if (chord.Tones.Length > 3 && !tones.Contains(chord.Tones[^1]))
            cost += 3;
        if (!tones.Contains(chord.Tones[1]))
            cost += 3;
        for (var i = 1; i < 3; i++)
            if (voices[i] - voices[i - 1] < 2)
                cost += 3;
        return cost;
    }

    private double Movement(Chord chord, int[] voices, int[] former)
    {
        var cost = Math.Abs(voices[0] - low - 4) * .15;
        for (var i = 0; i < 3; i++)
        {
            cost += Math.Abs(voices[i] - former[i]);
            for (var j = i + 1; j < 3; j++)
                if (voices[i] != former[i] && (voices[j] - voices[i]) % 12 is 0 or 7 && voices[j] - voices[i] == former[j] - former[i])
                    cost += 6;
            int now = (voices[i] - chord.Bass + 144) % 12, then = (former[i] - lastBass + 144) % 12;
            if (chord.Bass != lastBass && now == then && now is 0 or 7)
                cost += 3;
        }
        return cost;
    }
}
