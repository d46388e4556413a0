namespace Hexbanner.Studio;

/// <summary>Samples from -1 to 1 in one or two channels.</summary>
public sealed class Sound(params float[][] channels)
{
    public const int Rate = 44100;

    public float[][] Channels { get; private set; } = channels;

    public int Length => Channels[0].Length;

    public double Seconds => Length / (double)Rate;

    public float Peak => Channels.Max(c => c.Length == 0 ? 0 : c.Max(Math.Abs));

    public static Sound Silence(int channels, int length) =>
        new([.. Enumerable.Range(0, channels).Select(_ => new float[length])]);

    public static int Samples(double seconds) => (int)(seconds * Rate);

    public static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);

    public void Amplify(double decibels)
    {
        foreach (var channel in Channels)
            Scale(channel, Gain(decibels));
    }

    public static void Scale(float[] samples, double gain)
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= (float)gain;
    }

    /// <summary>Mixes another sound into this one; what exceeds its length is cut off.</summary>
    public void Add(Sound other, float gain = 1)
    {
        for (var c = 0; c < Channels.Length; c++)
            Add(Channels[c], 0, other.Channels[c], gain);
    }

    public static void Add(float[] to, int at, float[] samples, float gain = 1)
    {
        var end = Math.Min(samples.Length, to.Length - at);
        for (var i = 0; i < end; i++)
            to[at + i] += samples[i] * gain;
    }

    public void Cut(int length) => Channels = [.. Channels.Select(c => c[..length])];

    /// <summary>Truncates the sound where it falls below this level, with a short fade-out.</summary>
    public void CutSilence(float floor, int shortest, int fade)
    {
        var end = Length;
        while (end > shortest && Channels.Sum(c => Math.Abs(c[end - 1])) < floor)
            end--;
        Cut(end);
        fade = Math.Min(end / 4, fade);
        foreach (var channel in Channels)
            FadeOut(channel, end - fade, fade);
    }

    public static void FadeOut(float[] samples, int from, int length)
    {
        for (var i = Math.Max(0, from); i < samples.Length; i++)
        {
            var part = (i - from) / (double)length;
            samples[i] = part >= 1 ? 0 : samples[i] * (float)(.5 + .5 * Math.Cos(Math.PI * part));
        }
    }
}
