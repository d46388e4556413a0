namespace Hexbanner.Studio.Tests;

public class ScoreTests : IDisposable
{
    private const string Tune = """
        tempo 120
        loudness -22
        track lute lute low=d3
        track flute flute
        section A 2
        chords D | A
        lute ~ b 1 2 3 b 1 2 3
        flute p=.5>.7 : f#5--- a--- | e5-------'
        section B 2 = A
        flute off
        form A B
        """;

    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    private Score Read(string text)
    {
        File.WriteAllText(file, text);
        return Score.Read(file);
    }

    [Fact]
    public void SectionsArePlayedInTheGivenOrder()
    {
        var score = Read(Tune);
        Note[] flute = [.. score.Tracks[1].Notes], lute = [.. score.Tracks[0].Notes];

        Assert.Equal(8, score.Seconds);
        Assert.Equal([(0, 78), (1, 81), (2, 76)], flute.Select(n => ((int)n.Start, (int)n.Pitch)));
        Assert.Equal(32, lute.Length);
        Assert.Equal([50, 57, 50, 57], lute.Where((_, i) => i % 8 == 0).Select(n => (int)n.Pitch));
    }

    [Theory]
    [InlineData("flute p=.5>.7 : f#5--- a--- | e5-------'", "flute : f#5--- a-- | e5-------", 8, "has 7 units; allowed: 8")]
    [InlineData("flute p=.5>.7 : f#5--- a--- | e5-------'", "flute : f#5-------", 8, "1 bars; allowed: 2")]
    [InlineData("chords D | A", "chords D | H", 6, "no chord \"H\"")]
    [InlineData("flute off", "fluet off", 10, "no track \"fluet\"; allowed: lute, flute")]
    [InlineData("track flute flute", "track flute fluet", 4, "no instrument \"fluet\"")]
    [InlineData("form A B", "form A C", 11, "no section \"C\"; allowed: A, B")]
    public void ScoreErrorsNameTheLine(string right, string wrong, int line, string message)
    {
        var mistake = Assert.Throws<RecipeError>(() => Read(Tune.Replace(right, wrong)));

        Assert.Equal(line, mistake.Line!.Number);
        Assert.Contains(message, mistake.Message);
    }

    [Fact]
    public void ALoopHasTheTargetLoudnessAndIsSeamless()
    {
        Sound? sound = null;
        foreach (var job in new Recording(Read(Tune), result => sound = result).Jobs)
            job();

        Assert.Equal(8, sound!.Seconds);
        Assert.Equal(-22, Loudness.OfPiece(sound), .1);
        Assert.InRange(sound.Peak, .1, .85);
        foreach (var channel in sound.Channels)
        {
            var steps = channel.Skip(1).Zip(channel, (next, last) => Math.Abs(next - last)).Take(2000).Max();
            Assert.InRange(Math.Abs(channel[0] - channel[^1]), 0, steps);
        }
    }
}
