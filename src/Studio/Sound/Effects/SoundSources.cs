namespace Hexbanner.Studio;

/// <summary>The sound sources of layers, before filter and envelope.</summary>
internal static class SoundSources
{
    /// <param name="IsShaped">It lasts as long as the layer says; the others die away by themselves.</param>
    public sealed record Source(Func<SoundLayer, double, SeededRandom, float[]> Make, bool IsShaped);

    private static readonly Dictionary<string, Source> All = new()
    {
        ["noise"] = new(Noise, true),
        ["tone"] = new(Tone, true),
        ["voice"] = new(Voice, true),
        ["modes"] = new(Body, false),
        ["play"] = new(Notes, false),
        ["drum"] = new(Drum, false),
    };

    public static Source Find(string kind) =>
        All.TryGetValue(kind, out var source) ? source : throw RecipeError.Unknown("layer", kind, All.Keys);

    public static double Length(SoundLayer layer) => layer.Number("a", .001) + layer.Number("h", 0) + layer.Number("t", .15);

    private static float[] Empty(SoundLayer layer) => new float[Sound.Samples(Length(layer)) + 1];

    private static float[] Noise(SoundLayer layer, double ratio, SeededRandom random)
    {
        var samples = Empty(layer);
        var isBrown = layer.Has("brown");
        double brown = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var value = random.Signed();
            samples[i] = (float)(isBrown ? brown = .985 * brown + .12 * value : value);
        }
        return samples;
    }

    private static float[] Tone(SoundLayer layer, double ratio, SeededRandom random)
    {
        var samples = Empty(layer);
        var pitch = layer.Sweep("f", 440).Times(ratio);
        double[] vibrato = layer.List("vib", 0, 0), modulation = layer.List("fm", 0, 0);
        double decay = layer.Number("t", .15), modulator = 0;
        var (shape, isBlow) = (layer.Text("w", "sine"), layer.IsBlow);
        var saw = new SawtoothWave();
        for (var i = 0; i < samples.Length; i++)
        {
            var time = i / (double)Sound.Rate;
            var hz = pitch.At(i / (double)samples.Length, isBlow) * (1 + vibrato[1] * Math.Sin(2 * Math.PI * vibrato[0] * time));
            var wave = saw.Next(hz / Sound.Rate);
            modulator += hz / Sound.Rate * modulation[0];
            modulator -= Math.Floor(modulator);
            var depth = modulation[1] * Math.Exp(-time * 3 / Math.Max(.05, decay));
            samples[i] = (float)(shape switch
            {
                "saw" => wave,
                "tri" => 4 * Math.Abs(saw.Phase - .5) - 1,
                _ => Math.Sin(2 * Math.PI * saw.Phase + depth * Math.Sin(2 * Math.PI * modulator)),
            });
        }
        return samples;
    }

    private static float[] Voice(SoundLayer layer, double ratio, SeededRandom random)
    {
        var samples = Empty(layer);
        new VoiceSynthesizer(layer, layer.Sweep("f", 440).Times(ratio), random).Speak(samples);
        return samples;
    }

    private static float[] Body(SoundLayer layer, double ratio, SeededRandom random)
    {
        var hz = layer.Sweep("f", 440).Times(ratio).At(0);
        return Modes.Ring(
            Sound.Samples(Length(layer)) + 1,
            Materials.Strike(layer.Text("m", "wood"), hz, layer.Number("t", .15), layer.Number("hit", .7), random));
    }

    /// <summary>"n=d4,.,a4+d5": a note, a pause, and two notes at once.</summary>
    private static float[] Notes(SoundLayer layer, double ratio, SeededRandom random)
    {
        double step = layer.Number("step", .08), last = layer.Number("t", .8), force = layer.Number("v", .7), at = 0;
        var octave = 5;
        var words = layer.Text("n", "c5").Split(',');
        var notes = new List<Note>();
        foreach (var word in words)
        {
            var length = word == words[^1] ? last : step;
            if (word != ".")
                notes.AddRange(word.Split('+').Select(
                    (name, voice) =>
                    new Note(at, length, Note.ReadPitch(name, ref octave), force, voice)
                    { RingsUntil = at + last + .4 }));
            at += step;
        }
        return Perform(layer.Text("i", "celesta"), notes, Sound.Samples(step * words.Length + last + 1.2));
    }

    private static float[] Perform(string instrument, List<Note> notes, int length)
    {
        if (Instruments.Struck.TryGetValue(instrument, out var strike))
        {
            var samples = new float[length];
            foreach (var note in notes)
                Sound.Add(samples, Sound.Samples(note.Start), strike(note, (ulong)(note.Start * 1000 + note.Pitch)));
            return samples;
        }
        var sound = Sound.Silence(2, length);
        foreach (var voice in notes.GroupBy(note => note.Voice))
            Instruments.Sustained[instrument].Play([.. voice], sound, 7 + (ulong)voice.Key);
        Sound.Add(sound.Channels[0], 0, sound.Channels[1]);
        return sound.Channels[0];
    }

    private static float[] Drum(SoundLayer layer, double ratio, SeededRandom random) =>
        Drums.Play(
            new(0, layer.Number("t", 1), 60, layer.Number("v", .8)) { Stroke = layer.Text("s", "D")[0] },
            (ulong)(random.Next() * 1e6));
}
