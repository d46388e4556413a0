namespace Hexbanner.Studio;

/// <summary>The final processing of a mix: stereo width, equalizer, gentle compression and the target loudness.</summary>
internal static class Master
{
    private const double Ceiling = -1.5;

    public static void Finish(Sound sound, double loudness, bool loops)
    {
        Widen(sound);
        Colour(sound, loops);
        sound.Amplify(loudness - Loudness.OfPiece(sound));
        Compress(sound, loudness, loops);
        sound.Amplify(loudness - Loudness.OfPiece(sound));
        Limiter.Run(sound, Sound.Gain(Ceiling), loops);
    }

    private static void Widen(Sound sound)
    {
        float[] left = sound.Channels[0], right = sound.Channels[1];
        for (var i = 0; i < left.Length; i++)
        {
            float middle = (left[i] + right[i]) * .5f, side = (left[i] - right[i]) * .64f;
            (left[i], right[i]) = (middle + side, middle - side);
        }
    }

    private static void Colour(Sound sound, bool loops)
    {
        foreach (var channel in sound.Channels)
        {
            Filter mud = Filter.Peak(420, .6, -3), air = Filter.HighShelf(3000, 5);
            // For loops, the filters process the end first, so that the transition doesn't click.
            for (var i = loops ? channel.Length - 4000 : channel.Length; i < channel.Length; i++)
                air.Run(mud.Run(channel[i]));
            for (var i = 0; i < channel.Length; i++)
                channel[i] = air.Run(mud.Run(channel[i]));
        }
    }

    /// <summary>
    /// Compresses levels above the average with a ratio of 2:1. For loops, the sound is processed twice for the same reason.
    /// </summary>
    private static void Compress(Sound sound, double loudness, bool loops)
    {
        float[] left = sound.Channels[0], right = sound.Channels[1];
        double threshold = Math.Pow(10, (loudness + 3) / 10) * .5, level = 0;
        double rise = 1 - Math.Exp(-1 / (.03 * Sound.Rate)), fall = 1 - Math.Exp(-1 / (.35 * Sound.Rate));
        for (var i = loops ? -left.Length : 0; i < left.Length; i++)
        {
            var at = i < 0 ? i + left.Length : i;
            var power = .5 * (left[at] * left[at] + right[at] * right[at]);
            level += (power - level) * (power > level ? rise : fall);
            if (i < 0 || level <= threshold)
                continue;
            var gain = (float)Math.Pow(threshold / level, .22);
            left[at] *= gain;
            right[at] *= gain;
        }
    }
}
