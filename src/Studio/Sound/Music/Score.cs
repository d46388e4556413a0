namespace Hexbanner.Studio;

/// <summary>
/// A piece of music: its tracks, its sections with chords and parts, and the order of the sections. The format is described in
/// docs/sounds.md.
/// </summary>
public sealed class Score
{
    private readonly Dictionary<string, ScoreSection> sections = [];
    private ScoreSection? section;

    private Score(string file)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        foreach (var line in RecipeFiles.Read(file))
            line.Read(() => ReadLine(line),
                "tempo, beats, unit, room, loudness, once, track, section, chords, form or the name of a track, with its values");
        foreach (var track in Tracks)
            track.Notes.Sort((a, b) => a.Start.CompareTo(b.Start));
    }

    public string Name { get; }
    public double Tempo { get; private set; } = 100;

    /// <summary>The number of beats per bar.</summary>
    public int Beats { get; private set; } = 4;

    /// <summary>The number of time units per beat.</summary>
    public int Unit { get; private set; } = 2;

    public double RoomSeconds { get; private set; } = 2;
    public double RoomDamping { get; private set; } = 5200;

    /// <summary>The level of the reverb relative to the instruments, in dB.</summary>
    public double RoomLevel { get; private set; } = -8.5;

    public double Loudness { get; private set; } = -20;

    /// <summary>True for music; jingles don't loop.</summary>
    public bool Loops { get; private set; } = true;

    public List<Track> Tracks { get; } = [];

    /// <summary>The duration of the written bars, without the reverberation.</summary>
    public double Seconds { get; private set; }

    public double SecondsOfBar => Beats * 60 / Tempo;

    public static string[] Files =>
        [.. Directory.GetFiles(Path.Combine(StudioPaths.Recipes, "music"), "*.txt").Order(StringComparer.Ordinal)];

    public static Score Read(string file) => new(file);

    private void ReadLine(RecipeLine line)
    {
        var words = line.Words;
        switch (words[0])
        {
            case "tempo": Tempo = double.Parse(words[1]); break;
            case "beats": Beats = int.Parse(words[1]); break;
            case "unit": Unit = int.Parse(words[1]); break;
            case "room":
                RoomSeconds = double.Parse(words[1]);
                RoomDamping = double.Parse(words[2]);
                RoomLevel = words.Length > 3 ? double.Parse(words[3]) : RoomLevel;
                break;
            case "loudness": Loudness = double.Parse(words[1]); break;
            case "once": Loops = false; break;
            case "track": Tracks.Add(new Track(line)); break;
            case "section": sections[words[1]] = section = new ScoreSection(int.Parse(words[2]), words.Length > 4 ? sections[words[4]] : null); break;
            case "form": Play(words.Skip(1)); break;
            default: section!.Add(line); break;
        }
    }

    private void Play(IEnumerable<string> form)
    {
        foreach (var name in form)
        {
            if (!sections.TryGetValue(name, out var next))
                throw RecipeError.Unknown("section", name, sections.Keys);
            next.Play(this, Seconds);
            Seconds += next.Bars * SecondsOfBar;
        }
    }
}
