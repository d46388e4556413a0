namespace Hexbanner.Studio;

/// <summary>
/// A line such as "ui_open = (+3 small) noise t=.2 | play i=harp n=d4,a4": layers that are played simultaneously.
/// </summary>
public sealed class SoundEffect
{
    private const string Syntax = "name = (+3 hall) layer key=value ... | layer ...";
    private const double MaxSeconds = 9;

    private sealed record ReverbSettings(double Share, double Seconds, double Damping, double Size);

    private static readonly Dictionary<string, ReverbSettings> Reverbs = new()
    {
        ["dry"] = new(0, 0, 0, 0),
        ["small"] = new(.16, .35, 4500, .35),
        ["field"] = new(.16, .6, 3500, .5),
        ["hall"] = new(.32, 1.5, 5500, 1),
    };

    private readonly RecipeLine line;
    private readonly List<SoundLayer> layers;
    private readonly double loudness;
    private readonly ReverbSettings room;

    private SoundEffect(RecipeLine line, string kind, double loudness, string room)
    {
        this.line = line;
        var equals = line.Text.IndexOf('=');
        Name = line.Text[..equals].Trim();
        Kind = kind;
        var recipe = line.Text[(equals + 1)..].Trim();
        if (recipe[0] == '(')
        {
            var end = recipe.IndexOf(')');
            foreach (var word in recipe[1..end].Split(' '))
                if (word[0] is '+' or '-')
                    loudness += double.Parse(word);
                else
                    room = word;
            recipe = recipe[(end + 1)..];
        }
        this.loudness = loudness;
        this.room = Reverbs.TryGetValue(room, out var known) ? known : throw RecipeError.Unknown("room", room, Reverbs.Keys);
        layers = [.. recipe.Split('|').Select(text => new SoundLayer(text))];
    }

    public string Name { get; }

    /// <summary>The name of the recipe file, which is also the folder of the sound.</summary>
    public string Kind { get; }

    public static List<SoundEffect> Load() =>
        [.. Directory.GetFiles(Path.Combine(StudioPaths.Recipes, "sounds")).Order(StringComparer.Ordinal).SelectMany(Read)];

    /// <summary>The first line of a file defines the loudness and the room of its effects: "all = -17 field".</summary>
    private static IEnumerable<SoundEffect> Read(string file)
    {
        var lines = RecipeFiles.Read(file).ToList();
        var (loudness, room) = lines[0].Read(() => (double.Parse(lines[0].Words[2]), lines[0].Words[3]), "all = loudness room");
        return lines.Skip(1).Select(line => Read(line, Path.GetFileNameWithoutExtension(file), loudness, room));
    }

    public static SoundEffect Read(RecipeLine line, string kind, double loudness, string room) =>
        line.Read(() => new SoundEffect(line, kind, loudness, room), Syntax);

    public Sound Render() => line.Read(() =>
    {
        var sound = Mix();
        AddRoom(sound);
        Filter.High(35, .6).Run(sound.Channels[0]);
        sound.CutSilence(sound.Peak * .0018f, 1000, 1300);
        sound.Amplify(loudness - Loudness.OfBlow(sound));
        Limiter.Run(sound, Sound.Gain(-3), loops: false);
        return sound;
    }, Syntax);

    private Sound Mix()
    {
        var sound = Sound.Silence(1, Sound.Samples(MaxSeconds));
        var length = Sound.Samples(.05);
        for (var i = 0; i < layers.Count; i++)
        {
            var layer = Repeat(layers[i], SeededRandom.Seed(Name) + (ulong)i * 977);
            // Every layer is normalized first; "g" then changes its level in dB.
            sound.Add(layer, Sound.Gain(layers[i].Number("g", 0) - 20 - Loudness.OfBlow(layer)));
            length = Math.Max(length, layer.Length);
        }
        sound.Cut(Math.Min(sound.Length, length + Sound.Samples(room.Seconds + .1)));
        return sound;
    }

    /// <summary>"rep=count:span:spread:even" repeats a layer with small variations: coins, bones, footsteps.</summary>
    private static Sound Repeat(SoundLayer layer, ulong seed)
    {
        var random = new SeededRandom(seed);
        var repeats = layer.List("rep", 1, 0, .1, 0);
        var (count, span, spread, isEven) = ((int)repeats[0], repeats[1], repeats[2], repeats[3] > 0);
        var samples = new float[Sound.Samples(MaxSeconds)];
        var end = 0;
        for (var i = 0; i < count; i++)
        {
            double at = 0, ratio = 1, gain = 1;
            if (count > 1)
            {
                at = isEven ? span * i / count * (1 + .03 * random.Signed()) : i == 0 ? 0 : span * Math.Pow(random.Next(), 1.3);
                ratio = Math.Pow(2, spread * random.Signed());
                gain = isEven ? 1 - .15 * random.Next() : .35 + .65 * random.Next();
            }
            var one = LayerShape.Make(layer, ratio, new SeededRandom(seed + (ulong)i * 31 + 5));
            var from = Sound.Samples(layer.Number("at", 0) + at);
            Sound.Add(samples, from, one, (float)gain);
            end = Math.Max(end, Math.Min(samples.Length, from + one.Length));
        }
        return new Sound(samples[..end]);
    }

    private void AddRoom(Sound sound)
    {
        if (room.Share == 0)
            return;
        var echoes = new Reverb(room.Seconds, room.Damping, room.Size, .008).Render(sound);
        foreach (var side in echoes.Channels)
            Sound.Add(sound.Channels[0], 0, side, (float)(room.Share * .7));
    }
}
