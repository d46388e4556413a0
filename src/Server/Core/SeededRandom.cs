using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server;

/// <summary>A random number generator with reproducible results: xoshiro256**.</summary>
public sealed class SeededRandom
{
    private readonly ulong[] state = new ulong[4];

    /// <param name="keys">Numbers and strings from which the seed is made.</param>
    public SeededRandom(byte[] seed, string purpose, params ReadOnlySpan<object> keys)
    {
        var text = new StringBuilder(purpose);
        foreach (var key in keys)
            text.Append('|').Append(FormattableString.Invariant($"{key}"));
        var hash = SHA256.HashData([.. seed, .. Encoding.UTF8.GetBytes(text.ToString())]);
        Buffer.BlockCopy(hash, 0, state, 0, hash.Length);
    }

    /// <summary>From 0 to the limit, exclusive.</summary>
    public int Next(int limit) => limit <= 1 ? 0 : (int)(((NextBits() >> 32) * (ulong)limit) >> 32);

    /// <summary>From the first to the second number, both inclusive.</summary>
    public int Between(int least, int most) => least + Next(most - least + 1);

    /// <summary>From 0 to 1, exclusive.</summary>
    public double Share() => (NextBits() >> 11) * (1.0 / (1UL << 53));

    public bool Chance(double chance) => Share() < chance;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Next(choices.Count)];

    /// <summary>A random index with a probability proportional to its weight; -1 if all weights are 0.</summary>
    public int Weighted(IReadOnlyList<double> weights)
    {
        var left = Share() * weights.Sum();
        for (var i = 0; i < weights.Count; i++)
            if ((left -= weights[i]) < 0)
                return i;
        return weights.ToList().FindLastIndex(weight => weight > 0);
    }

    public void Shuffle<T>(IList<T> list)
    {
        for (var i = list.Count - 1; i > 0; i--)
        {
            var other = Next(i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    private ulong NextBits()
    {
        var result = ulong.RotateLeft(state[1] * 5, 7) * 9;
        var shifted = state[1] << 17;
        state[2] ^= state[0];
        state[3] ^= state[1];
        state[1] ^= state[2];
        state[0] ^= state[3];
        state[2] ^= shifted;
        state[3] = ulong.RotateLeft(state[3], 45);
        return result;
    }
}
