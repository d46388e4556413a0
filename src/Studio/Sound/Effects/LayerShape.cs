namespace Hexbanner.Studio;

/// <summary>Filters the source of a layer and applies its envelope.</summary>
internal static class LayerShape
{
    public static float[] Make(SoundLayer layer, double ratio, SeededRandom random)
    {
        var source = SoundSources.Find(layer.Kind);
        var samples = source.Make(layer, ratio, random);
        foreach (var kind in (string[])["bp", "lp", "hp"])
            if (layer.Has(kind))
                Filter(samples, layer, kind, ratio);
        var drive = layer.Number("drive", 0);
        for (var i = 0; drive > 0 && i < samples.Length; i++)
            samples[i] = (float)(Math.Tanh(samples[i] * (1 + drive)) / Math.Tanh(1 + drive));
        if (source.IsShaped)
            ComeAndGo(samples, layer);
        if (layer.Has("trem"))
            Tremble(samples, layer.List("trem", 0, 0));
        return samples;
    }

    private static void Filter(float[] samples, SoundLayer layer, string kind, double ratio)
    {
        var band = layer.Sweep(kind, 0).Times(ratio);
        var q = layer.Number("q", .9);
        var isBlow = layer.IsBlow;
        MovingFilter filter = default;
        double hz = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % 16 == 0)
                hz = band.At(i / (double)samples.Length, isBlow);
            var parts = filter.Run(samples[i], hz, kind == "bp" ? q : .75);
            samples[i] = (float)(kind switch { "bp" => parts.Band * (1 + q * .4), "lp" => parts.Low, _ => parts.High });
        }
    }

    /// <summary>Breath and voices fade evenly; hits decay at once.</summary>
    private static void ComeAndGo(float[] samples, SoundLayer layer)
    {
        double attack = layer.Number("a", .001), hold = layer.Number("h", 0), decay = layer.Number("t", .15);
        var isBlow = layer.IsBlow && layer.Kind != "voice";
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (double)Sound.Rate;
            var rest = (time - attack - hold) / decay;
            samples[i] *= (float)(
                time < attack ? Math.Pow(Math.Sin(Math.PI / 2 * time / attack), 2)
                : rest < 0 ? 1
                : rest >= 1 ? 0
                : isBlow ? Math.Pow(10, -2.3 * rest) * (1 - rest * rest * rest * rest) : .5 + .5 * Math.Cos(Math.PI * rest));
        }
    }

    private static void Tremble(float[] samples, double[] tremolo)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (double)Sound.Rate;
            samples[i] *= (float)(
                1 - tremolo[1] * (.5 + .5 * Math.Sin(2 * Math.PI * tremolo[0] * time * (1 + .04 * Math.Sin(9 * time)))));
        }
    }
}
