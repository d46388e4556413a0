namespace Hexbanner.Studio;

/// <summary>
/// What walls give back of a sound: sixteen delays that feed each other, damped and slowly moving, behind a chain that blurs
/// what comes in.
/// </summary>
/// <param name="seconds">Until the echoes have fallen by 60 dB.</param>
/// <param name="damping">Walls swallow what is higher than this.</param>
public sealed class Reverb(double seconds, double damping, double size = 1, double delay = .018)
{
    private const int Mask = 8191;
    private const double Blur = .62, Input = .35, Feedback = .25;

    private static readonly int[] Delays =
        [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797, 3049, 3257, 3463, 3677, 3907, 4129, 4337, 4561];
    private static readonly int[] Blurs = [142, 107, 379, 277, 561, 463];

    private readonly float[][] lines = [.. Delays.Select(_ => new float[Mask + 1])];
    private readonly double[] lengths = [.. Delays.Select(d => d * size)];
    private readonly double[] gains = [.. Delays.Select(d => Math.Pow(10, -3 * (d * size) / (seconds * Sound.Rate)))];
    private readonly double[] damped = new double[Delays.Length], echoes = new double[Delays.Length];
    private readonly double pole = Math.Exp(-2 * Math.PI * damping / Sound.Rate);
    private readonly Side left = new(1), right = new(1.07);

    /// <summary>
    /// Only the reverberation, in stereo and with the length of the sound. Each instance can only be used once.
    /// </summary>
    public Sound Render(Sound sound)
    {
        var result = Sound.Silence(2, sound.Length);
        float[] inLeft = sound.Channels[0], inRight = sound.Channels[^1];
        for (int i = 0, from = -Sound.Samples(delay); i < sound.Length; i++, from++)
        {
            var (l, r) = from < 0 ? (left.Enter(0), right.Enter(0)) : (left.Enter(inLeft[from]), right.Enter(inRight[from]));
            ReadLines(i);
            (result.Channels[0][i], result.Channels[1][i]) = ReadOutput();
            Mix();
            for (var n = 0; n < lines.Length; n++)
                lines[n][i & Mask] = (float)((n % 2 == 0 ? l : r) * Input + echoes[n] * Feedback);
        }
        return result;
    }

    private void ReadLines(int now)
    {
        const double wobble = 2 * Math.PI * .31 / Sound.Rate;
        for (var n = 0; n < lines.Length; n++)
        {
            var at = now - lengths[n] - (n % 4 == 0 ? 5 + 4 * Math.Sin(wobble * now * (1 + n * .07) + n) : 0);
            var place = (int)Math.Floor(at);
            var part = at - place;
            var value = lines[n][place & Mask] * (1 - part) + lines[n][(place + 1) & Mask] * part;
            damped[n] = value + (damped[n] - value) * pole;
            echoes[n] = damped[n] * gains[n];
        }
    }

    private (float Left, float Right) ReadOutput()
    {
        double l = 0, r = 0;
        for (var n = 0; n < lines.Length; n += 2)
        {
            var sign = n / 2 % 2 == 0 ? 1 : -1;
            l += echoes[n] * sign;
            r += echoes[n + 1] * sign;
        }
        return ((float)l, (float)r);
    }

    /// <summary>Mixes all delay lines with a Hadamard matrix.</summary>
    private void Mix()
    {
        for (var half = 1; half < echoes.Length; half *= 2)
            for (var i = 0; i < echoes.Length; i += 2 * half)
                for (var j = i; j < i + half; j++)
                    (echoes[j], echoes[j + half]) = (echoes[j] + echoes[j + half], echoes[j] - echoes[j + half]);
    }

    /// <summary>The input diffusion of one stereo channel.</summary>
    private sealed class Side(double stretch)
    {
        private readonly float[][] blurs = [.. Blurs.Select(d => new float[(int)(d * stretch) + 1])];
        private readonly int[] places = new int[Blurs.Length];
        private Filter high = Filter.High(140);

        public double Enter(double value)
        {
            value = high.Run(value);
            for (var i = 0; i < blurs.Length; i++)
            {
                var line = blurs[i];
                ref var place = ref places[i];
                var result = line[place] - Blur * value;
                line[place] = (float)(value + Blur * result);
                if (++place == line.Length)
                    place = 0;
                value = result;
            }
            return value;
        }
    }
}
