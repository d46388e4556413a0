/*
 * Checks how clan events are read from JSON, which chest a score unlocks, that a chest is
 * collected once per event and how chest levels are spread among contributors. Read and Event both
 * go through ChestClanEventBase.Read and share the tables in Data, so a change there affects the
 * tests of thresholds, broken tables and collecting alike.
 */
namespace Hexbanner.Tests;

public class ClanEventTests : GameTest
{
    private const string Data = """
        {"icon": "chest3", "chestTable": [10, 20, 40], "weightSlots": [[1, 2], [3, 4]], "numSlots": [[1], [2, 1]], "amountUnit": [[4], [5, 2]]}
        """;

    private static ChestClanEventBase Read(int stars, string data = Data, string type = "Stars") => ChestClanEventBase.Read(
        (JObject)JValue.FromJson($$"""{"id": 7, "type": "{{type}}", "data": {{data}}}""")!, new ClansPopupClan.Clan { stars = stars }, previous: false);

    /// <summary>
    /// A chest needs its full threshold: 9 is below the first, 39 reaches 20 but not 40, and 45
    /// stays at the last chest.
    /// </summary>
    [Theory]
    [InlineData(9, -1)]
    [InlineData(10, 0)]
    [InlineData(39, 1)]
    [InlineData(45, 2)]
    public void AClanEventScoreUnlocksTheChestOfItsThreshold(int stars, int chest)
    {
        var read = (ChestClanEventScored)Read(stars);
        Assert.Equal((chest, chest >= 0, 40), (read.GetNumChest(stars), read.availableChest, read.maxChestTableValue));
    }

    /// <summary>
    /// Each case breaks one rule: a row of weights is too short, a row of slots is empty, a row of
    /// amounts is longer than its row of slots, or there are no thresholds. The part must match the
    /// text of Data exactly, or nothing is replaced. The 50 stars would otherwise unlock the last
    /// chest.
    /// </summary>
    [Theory]
    [InlineData("[[1, 2], [3, 4]]", "[[1, 2], [3]]")]
    [InlineData("[[1], [2, 1]]", "[[1], []]")]
    [InlineData("[[4], [5, 2]]", "[[4, 1], [5, 2]]")]
    [InlineData("[10, 20, 40]", "[]")]
    public void AClanEventWithInvalidChestTablesHasNoChest(string part, string broken) =>
        Assert.Equal(ChestClanType.None, Read(50, Data.Replace(part, broken, StringComparison.Ordinal)).chestType);

    [Fact]
    public void EachClanEventHasOneChestAndLateMembersWaitForTheNextEvent()
    {
        var chest = Player.current.chestClan;
        chest.CreateClan();
        // The first argument is the running event, the second the previous one, whose chest can be
        // collected. Without a previous event there is nothing to collect, which also counts as
        // collected.
        chest.UpdateChest(Event(7), new ChestClanEventNone());
        Assert.True(chest.isCollected);
        chest.UpdateChest(Event(8), Event(7));
        Assert.False(chest.isCollected);
        chest.CollectChest(7);
        chest.UpdateChest(Event(8), Event(7));
        Assert.True(chest.isCollected);
        // The clock of the server was ahead by some weeks.
        chest.UpdateChest(Event(12), new ChestClanEventNone());
        // Going back from event 12 to 8 must not offer the chest of event 7 a second time.
        chest.UpdateChest(Event(8), Event(7));
        Assert.True(chest.isCollected);
        chest.CollectChestRollback(7);
        Assert.False(chest.isCollected);

        // Joined two days before the end, and not in his first clan.
        chest.JoinClan(9, Clock.utcNow.AddDays(2), Clock.utcNow, isFirstClan: false);
        Assert.True(chest.isBeginner);
        // The late member goes without the chest of event 9, and the same update ends his time as
        // a beginner.
        chest.UpdateChest(Event(10), Event(9));
        Assert.Equal((true, false), (chest.isCollected, chest.isBeginner));

        static ChestClanEventBase Event(int id) => ChestClanEventBase.Read(
            (JObject)JValue.FromJson($$"""{"id": {{id}}, "type": "Stars", "activeTo": "2027-01-01T00:00:00Z", "data": {{Data}}}""")!,
            new ClansPopupClan.Clan { stars = 50 }, previous: false);
    }

    /// <summary>Members who have left are counted once; only contributors get better chests.</summary>
    [Fact]
    public void TheBestContributorsOfAClanEventGetBetterChests()
    {
        var clan = new ClansPopupClan.Clan
        {
            participant = [Make("Ann", 30), Make("Bob", 50), Make("Cid", 0), Make("Dee", 0)],
            rewardedParticipant = [Make("Bob", 50), Make("Eve", 40), Make("Cid", 5)],
            topPlayersCount = 4,
            rewardedPlayersCount = 2,
            lowRewardedPlayersCount = 5,
        };
        // Bob is in both lists but appears once. Cid has 0 stars in one list and 5 in the other
        // and still gets a level, while Dee has none in either.
        var listed = ClansPopupChest.ListContributors(clan);
        Assert.True(ClansPopupChest.SetChestLevels(listed, clan, 3));
        Assert.Equal(["Bob 6", "Eve 5", "Ann 4", "Cid 4", "Dee -"], listed.Select(one => $"{one.name} {one.chestLevel}"));
        // Four members have stars, fewer than the five top players now asked for. The result is
        // false, and the contributors fall back to the plain level 3, which replaces the levels of
        // the first call.
        clan.topPlayersCount = 5;
        Assert.False(ClansPopupChest.SetChestLevels(listed, clan, 3));
        Assert.Equal(["3", "3", "3", "3", "-"], listed.Select(one => one.chestLevel));

        static ClansPopupClan.Participant Make(string name, int stars) => new() { name = name, prevEventStarsValue = stars };
    }

    [Fact]
    public void ChestLevelsAreColoredByTheirBonus()
    {
        Examples.all["clan-chest"]();
        var colors = WaitFor<ClansPopupChest>().rows.Select(row => row.levelLabel.color).ToList();
        // Replaces each color by the index of its first use, so the test fixes which rows share a
        // color and not the colors themselves.
        Assert.Equal([0, 1, 1, 3, 3, 3, 6, 6, 6, 6], colors.Select(color => colors.IndexOf(color)));
    }
}
