namespace Hexbanner.Studio;

/// <summary>A range of bars in a score. A section based on another one inherits its parts until it defines its own.</summary>
internal sealed class ScoreSection(int bars, ScoreSection? model)
{
    private readonly Dictionary<string, RecipeLine> parts = model is null ? [] : new(model.parts);
    private RecipeLine? chords = model?.chords;

    public int Bars => bars;

    public void Add(RecipeLine line)
    {
        if (line.Words[0] == "chords")
            chords = line;
        else
            parts[line.Words[0]] = line;
    }

    public void Play(Score score, double start)
    {
        var harmony = chords!.Read(() => Chords(score, start), "chords D | Em A | ..., a bar between the lines");
        foreach (var (name, line) in parts)
            line.Read(() =>
            {
                var track = score.Tracks.Find(t => t.Name == name) ?? throw RecipeError.Unknown(
                    "track", name, score.Tracks.Select(t => t.Name));
                new Passage(score, track, harmony, start, bars).Play(Text(line), part => Text(parts[part]));
            }, "name p=from>to, then : a melody, ~ a pattern over the chords, = another part; or off");
    }

    private static string Text(RecipeLine line) => line.Text[line.Words[0].Length..].Trim();

    private List<Chord> Chords(Score score, double start)
    {
        var written = Text(chords!).Split('|');
        var result = new List<Chord>();
        for (var bar = 0; bar < bars; bar++)
        {
            var names = written[bar % written.Length].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            double Time(int i) => start + (bar + i / (double)names.Length) * score.SecondsOfBar;
            result.AddRange(names.Select((name, i) => Chord.Read(name, Time(i), Time(i + 1))));
        }
        return result;
    }
}
