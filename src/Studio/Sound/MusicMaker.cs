namespace Hexbanner.Studio;

/// <summary>The music of the screens, and jingles, which the game plays like sound effects.</summary>
public sealed class MusicMaker : Maker
{
    public override string[] Sources => ["Sound", "recipes/music"];

    public override IEnumerable<Action> Checks() => Score.Files.Select(file => (Action)(() => Score.Read(file)));

    public override IEnumerable<Action> Jobs(Output output)
    {
        var scores = Score.Files.Select(Score.Read).ToList();
        output.Write(
            "Sounds/jingles.txt",
            SoundMaker.Aliases(scores.Where(s => !s.Loops).Select(s => (s.Name, $"jingles/{s.Name}"))));
        return scores.OrderByDescending(s => s.Seconds).SelectMany(score =>
            new Recording(score,
                sound => output.Write($"{(score.Loops ? "Music" : "Sounds/jingles")}/{score.Name}.ogg",
                    VorbisFile.Encode(sound, score.Loops))).Jobs);
    }
}
