using System.Buffers.Binary;

namespace Hexbanner.Studio;

/// <summary>
/// Writes the "Quite OK Audio" format: 3.2 bits per sample, very fast to decode. Samples are stored in slices of 20, each with
/// the one of 16 scale factors that fits the residuals of a small adaptive filter best.
/// </summary>
public sealed class QoaFile
{
    private const int SliceLength = 20, FrameLength = 256 * SliceLength;

    private static readonly int[] Codes = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];
    private static readonly int[] Scales = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];
    private static readonly int[] Reciprocals = [.. Scales.Select(s => (65536 + s - 1) / s)];
    private static readonly int[][] Steps =
        [.. Scales.Select(s => new[] { .75, -.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }
            .Select(f => (int)Math.Round(s * f, MidpointRounding.AwayFromZero)).ToArray())];

    private readonly int[] samples;
    private readonly MemoryStream file = new();
    private Forecast forecast = new() { Weight2 = -(1 << 13), Weight3 = 1 << 14 };
    private int lastScale;

    private QoaFile(float[] channel)
    {
        samples = [.. channel.Select(v => Math.Clamp((int)Math.Round(v * 32767), short.MinValue, short.MaxValue))];
        Write((ulong)0x716F6166 << 32 | (uint)samples.Length);
        for (var start = 0; start < samples.Length; start += FrameLength)
            WriteFrame(start, Math.Min(samples.Length, start + FrameLength));
    }

    /// <summary>The content of a file with one channel.</summary>
    public static byte[] Encode(Sound sound) => new QoaFile(sound.Channels[0]).file.ToArray();

    private void WriteFrame(int start, int end)
    {
        int length = end - start, slices = (length + SliceLength - 1) / SliceLength;
        Write(1UL << 56 | (ulong)Sound.Rate << 32 | (ulong)length << 16 | (uint)(24 + 8 * slices));
        forecast.Calm();
        Write(Pack(forecast.Last0, forecast.Last1, forecast.Last2, forecast.Last3));
        Write(Pack(forecast.Weight0, forecast.Weight1, forecast.Weight2, forecast.Weight3));
        for (var at = start; at < end; at += SliceLength)
            WriteSlice(samples.AsSpan(at, Math.Min(SliceLength, end - at)));
    }

    private static ulong Pack(int a, int b, int c, int d) =>
        (ulong)(ushort)a << 48 | (ulong)(ushort)b << 32 | (ulong)(ushort)c << 16 | (ushort)d;

    private void Write(ulong value)
    {
        Span<byte> bytes = stackalloc byte[8];
        BinaryPrimitives.WriteUInt64BigEndian(bytes, value);
        file.Write(bytes);
    }

    private void WriteSlice(ReadOnlySpan<int> slice)
    {
        var best = (Fault: long.MaxValue, Scale: 0, Bits: 0UL, Forecast: forecast);
        // Neighbouring slices are similar: starting with the previous scale factor finds a good one early, so that the others can
        // be aborted.
        for (var i = 0; i < Scales.Length; i++)
        {
            var scale = (i + lastScale) % Scales.Length;
            var attempt = Try(slice, scale, best.Fault);
            if (attempt.Fault < best.Fault)
                best = (attempt.Fault, scale, attempt.Bits, attempt.Forecast);
        }
        lastScale = best.Scale;
        forecast = best.Forecast;
        Write(best.Bits << (SliceLength - slice.Length) * 3);
    }

    private (long Fault, ulong Bits, Forecast Forecast) Try(ReadOnlySpan<int> slice, int scale, long limit)
    {
        var next = forecast;
        var bits = (ulong)scale;
        long fault = 0;
        foreach (var sample in slice)
        {
            var guess = next.Next;
            var rest = (int)(((long)(sample - guess) * Reciprocals[scale] + (1 << 15)) >> 16);
            rest += Math.Sign(sample - guess) - Math.Sign(rest);
            var code = Codes[Math.Clamp(rest, -8, 8) + 8];
            var step = Steps[scale][code];
            var value = Math.Clamp(guess + step, short.MinValue, short.MaxValue);
            long error = sample - value, wildness = next.Wildness;
            fault += error * error + wildness * wildness;
            if (fault > limit)
                break;
            next.Learn(value, step);
            bits = bits << 3 | (uint)code;
        }
        return (fault, bits, next);
    }

    /// <summary>Predicts a sample from the last four.</summary>
    private struct Forecast
    {
        public int Last0, Last1, Last2, Last3, Weight0, Weight1, Weight2, Weight3;

        public readonly int Next => (Last0 * Weight0 + Last1 * Weight1 + Last2 * Weight2 + Last3 * Weight3) >> 13;

        private readonly long Size =>
            (long)Weight0 * Weight0 + (long)Weight1 * Weight1 + (long)Weight2 * Weight2 + (long)Weight3 * Weight3;

        /// <summary>Large weights would overflow.</summary>
        public readonly long Wildness => Math.Max(0, (Size >> 18) - 0x8FF);

        public void Calm()
        {
            if (Size > 0x2FFFFFFF)
            {
                Weight0 = 0;
                Weight1 = 0;
                Weight2 = 0;
                Weight3 = 0;
            }
        }

        public void Learn(int sample, int step)
        {
            var lesson = step >> 4;
            Weight0 += Last0 < 0 ? -lesson : lesson;
            Weight1 += Last1 < 0 ? -lesson : lesson;
            Weight2 += Last2 < 0 ? -lesson : lesson;
            Weight3 += Last3 < 0 ? -lesson : lesson;
            Last0 = Last1;
            Last1 = Last2;
            Last2 = Last3;
            Last3 = sample;
        }
    }
}
