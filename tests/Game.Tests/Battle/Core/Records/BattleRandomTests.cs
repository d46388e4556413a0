/*
 * Checks that the random numbers of a battle depend on their seed alone and that draws are written
 * to the log. Lines collects the log entries as text instead of storing them.
 */
namespace Hexbanner.Tests;

public class BattleRandomTests : GameTest
{
    private sealed class Lines : BattleLog
    {
        public readonly List<string> lines = [];

        public override void Log(JObject entry) => lines.Add(entry.ToJson());
    }

    [Fact]
    public void BattleRandomIsIndependentOfOtherRandomNumbers()
    {
        var undisturbed = GlobalRandom.value;
        GlobalRandom.Seed(1);
        var (a, b) = (new BattleRandom(7), new BattleRandom(7));
        var first = a.Range(0, 1_000_000);
        // The global sequence, seeded anew, gives the value noted at the start although a battle
        // number was drawn in between.
        Assert.Equal(undisturbed, GlobalRandom.value);
        Assert.Equal(first, b.Range(0, 1_000_000));
        GlobalRandom.Range(0, 10);
        Assert.Equal(a.value, b.value);
    }

    [Fact]
    public void RandomNumbersAreLogged()
    {
        var log = new Lines();
        var random = new BattleRandom(7) { log = log, logTag = "pvp", notDecide = true };
        // The upper bound is exclusive, so 5 is the one possible result. No battle scene exists
        // here, which adds an error entry before the value.
        var result = random.Range(5, 6);
        Assert.Equal(5, result);
        Assert.Equal(
            ["""{"t":"random","tag":"pvp","error":"no_battle_scene"}""", """{"t":"random","tag":"pvp","value":5}"""],
            log.lines);
    }
}
