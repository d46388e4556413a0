/*
 * Checks the player's own random generators for rewards, which take their seeds from GlobalRandom
 * and are stored in the save. Draw advances the generator for chests, so the number of draws
 * before each check matters.
 */
namespace Hexbanner.Tests;

public class PlayerRandomTests : GameTest
{
    private readonly Player player = Player.current;

    private int[] Draw(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => player.GetRandomValue(Player.NumSeedChests, 0, 1000))];

    [Fact]
    public void RewardRandomNumbersContinueAfterLoadingASave()
    {
        Draw(5);
        var save = new JObject();
        player.RandomWrite(save);
        var expected = Draw(20);
        player.RandomReset();
        // Another global seed ensures that a generator seeded anew could not repeat the expected
        // numbers by chance of the same seed.
        GlobalRandom.Seed(99);
        player.RandomRead(JValue.FromJson(save.ToJson()));
        Assert.Equal(expected, Draw(20));
    }

    [Fact]
    public void RewardsTakeOnlySeedsFromGlobalRandom()
    {
        var before = GlobalRandom.state;
        // The first draw takes a seed, the next 98 leave GlobalRandom alone, and the hundredth
        // takes a new one. A seed therefore serves 99 numbers.
        Draw(1);
        var seeded = GlobalRandom.state;
        Assert.NotEqual(before, seeded);
        Draw(98);
        Assert.Equal(seeded, GlobalRandom.state);
        Draw(1);
        Assert.NotEqual(seeded, GlobalRandom.state);
    }

    [Theory]
    [InlineData("""[null, null, null, null, {"state": "no state", "count": 3}]""")]
    [InlineData("""[null, null, null, null, 17]""")]
    [InlineData("""[null, null, null, null, {"state": "00000000000000010000000000000002", "count": "3"}]""")]
    public void AnUnreadableRandomStateGetsANewSeed(string seeds)
    {
        Draw(1);
        // The entry for chests stands at index 4 of the list. Whether its state, its type or its
        // count is wrong, the count returns to 0 and drawing still works.
        player.RandomRead(new JObject { ["seeds"] = JValue.FromJson(seeds) });
        Assert.Equal(0, player._seeds[Player.NumSeedChests].count);
        Draw(1);
    }

    /// <summary>
    /// Levels 20 and 21 of the same tab fall into different ranges and so use generators 7 and 8.
    /// </summary>
    [Theory]
    [InlineData(20, 1, 7)]
    [InlineData(21, 1, 8)]
    [InlineData(41, 4, 22)]
    [InlineData(50, 2, 14)]
    public void EachRecipeTabAndLevelRangeHasItsRandomGenerator(int level, int tab, int expected) =>
        Assert.Equal(expected, player.GetNumSeedItem(level, tab));
}
