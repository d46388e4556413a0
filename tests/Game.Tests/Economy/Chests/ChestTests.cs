/*
 * Checks the stock, prices and cooldowns of the chests on the player's side, without opening them
 * through a server. A test puts a chest into a state with ReadJson, moves its time forward with
 * Step or reports an event, and then reads the counters. Reading null gives the initial state,
 * which serves as a clean start. Times are in seconds, and the theories use values at the limits
 * where a count, a price or a currency changes.
 */
namespace Hexbanner.Tests;

public class ChestTests : PlayerTest
{
    private static JObject Record(string json) => (JObject)JValue.FromJson(json)!;

    /// <summary>
    /// Returns the record as text, so that a comparison covers every field the chest writes.
    /// </summary>
    private static string Save(Chest chest)
    {
        var record = new JObject();
        chest.WriteJson(record);
        return record.ToJson();
    }

    [Fact]
    public void EveryChestIsReadFromItsOwnJson()
    {
        // Moves some chests out of their initial state, so that a value lost in saving can be
        // noticed.
        player.chestClan.JoinClan(4, Clock.utcNow.AddDays(2), Clock.utcNow, false);
        player.chestDuels.ConsumeDuel(null);
        player.Step(100, false);
        foreach (var chest in player.activeChests)
        {
            var saved = Save(chest);
            // Without this reset, a key that ReadJson fails to read would go unnoticed because the
            // old value is still in place.
            chest.ReadJson(null);
            chest.ReadJson(Record(saved));
            Assert.Equal(saved, Save(chest));
        }
        Assert.Equal(
            ["free", "normal", "premium_small", "premium", "duels", "prison", "clan", "scroll_free", "scroll_normal", "scroll_premium", "random"],
            player.activeChests.Select(chest => chest.id));
    }

    /// <summary>
    /// A stock of 7 is cut to 2 and its time dropped, since a full stock does not wait. A negative
    /// time becomes 0. In the last case 14000 + 1000 = 15000 seconds pass one cooldown of 14400,
    /// which gives one chest and carries over 600.
    /// </summary>
    [Theory]
    [InlineData("""{"count":7,"time":50}""", 2, 0)]
    [InlineData("""{"count":1,"time":-50}""", 1, 0)]
    [InlineData("""{"count":0,"time":14000}""", 1, 600)]
    public void AtMostTwoFreeChestsAreStored(string record, int count, float time)
    {
        var chest = player.chestFree;
        chest.ReadJson(Record(record));
        // Only the last case takes this step; the other two are checked as read.
        if (count == 1 && time > 0)
            chest.Step(1000);
        Assert.Equal((count, time), (chest.count, chest._timeSinceChest));
        // Counting starts before the long step, which covers two cooldowns. The event is raised
        // once for each chest gained and not at all if the stock was already full.
        var changes = Count(chest.onUpdateChest);
        chest.Step(30000);
        Assert.Equal((2, 0, 2 - count), (chest.count, chest._timeSinceChest, changes()));
    }

    /// <summary>
    /// The cooldown starts at 1800 seconds and grows by 60 per opened chest: 1800 + 245 * 60 =
    /// 16500. From 246 on the price is in diamonds.
    /// </summary>
    [Theory]
    [InlineData(0, GameCurrency.Gold, 1000, 1800)]
    [InlineData(245, GameCurrency.Gold, 50000, 16500)]
    [InlineData(246, GameCurrency.Diamonds, 30, 16560)]
    public void TheNormalChestsPriceAndCooldownGrow(int opened, GameCurrency currency, int price, int seconds)
    {
        var chest = player.chestNormal;
        chest.ReadJson(new JObject { ["opened"] = opened });
        Assert.Equal((currency, price, seconds), (chest.cost.currency, chest.cost.value, chest.secondsToChest));
        // The extra 50 seconds are not carried over, because an available chest does not count
        // time.
        chest.Step(seconds + 50);
        Assert.Equal((true, 0), (chest.isAvailable, chest._timeSinceChest));
    }

    [Fact]
    public void MedalsAreLimitedByTheStoredDuelChests()
    {
        var chest = player.chestDuels;
        chest.ReadJson(null);
        chest.ReportMedals(25);
        // Medals are capped at ten for each stored chest, so 25 become 10 and further ones are
        // lost. Without a stored chest the cap is 0, as the next record shows.
        Assert.Equal((1, 10), (chest.count, chest.medalsTotal));
        chest.ReportMedals(5);
        Assert.Equal(10, chest.medalsTotal);
        chest.ReadJson(Record("""{"medals":7,"count":0}"""));
        Assert.Equal(0, chest.medalsTotal);
        // This form of the record has one flag per chest; the set flags are counted, and the time
        // belongs to the chest still waiting.
        chest.ReadJson(Record("""{"medals":3,"available0":true,"available1":false,"time1":120}"""));
        Assert.Equal((1, 120), (chest.count, chest._timeSinceChest));
        chest.ReadJson(Record("""{"count":1,"time":-120}"""));
        // Unlike the free chest, this one keeps a negative time.
        Assert.Equal(-120, chest._timeSinceChest);
    }

    /// <summary>
    /// Each started minute costs one diamond: 60 seconds cost 1, 61 cost 2, and an expired cooldown
    /// costs nothing.
    /// </summary>
    [Theory]
    [InlineData(61, 2)]
    [InlineData(60, 1)]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void TheDuelCooldownCanBeEndedForDiamonds(float rest, int diamonds)
    {
        var chest = player.chestDuels;
        Assert.True(chest.ConsumeDuel(rest));
        Assert.Equal(diamonds, chest.diamondsToDuel);
        player.shouldSave = false;
        // The first call succeeds only if there is nothing to pay. With five diamonds the second
        // one pays and ends the cooldown, and a payment marks the player for saving.
        Assert.Equal(diamonds == 0, chest.PrepareDuel());
        player.diamonds = 5;
        Assert.True(chest.PrepareDuel());
        Assert.Equal((5 - diamonds, true), (player.diamonds, chest.isDuelAvailable));
        Assert.Equal(diamonds > 0, player.shouldSave);
    }

    /// <summary>
    /// The call takes 600 seconds off: 700 leave 100, and 500 end at 0 instead of going negative.
    /// </summary>
    [Theory]
    [InlineData(700, 100)]
    [InlineData(500, 0)]
    public void ALongDuelCooldownCanBeShortened(float left, int rest)
    {
        player.chestDuels.ConsumeDuel(left);
        player.chestDuels.RestoreCooldownDuel(900, null);
        Assert.Equal((rest, rest == 0), (player.chestDuels.secondsToDuel, player.chestDuels.isDuelAvailable));
    }

    /// <summary>
    /// A beginner has been in another clan before and joins with less than three days left. The
    /// same short time also records the event id 5 as collected.
    /// </summary>
    [Theory]
    [InlineData(2, false, true)]
    [InlineData(2, true, false)]
    [InlineData(4, false, false)]
    public void WhoJoinsAnotherClanLateInAnEventIsABeginner(int daysLeft, bool isFirstClan, bool isBeginner)
    {
        var chest = player.chestClan;
        var now = Clock.utcNow;
        chest.JoinClan(5, now.AddDays(daysLeft), now, isFirstClan);
        Assert.Equal((isBeginner, true, daysLeft < 3 ? 5 : 0), (chest.isBeginner, chest.isCollected, chest.collectedId));
        chest.CollectChest(6);
        // A rollback counts only for the id collected last: 7 is ignored, 6 makes the chest
        // collectable again.
        chest.CollectChestRollback(7);
        Assert.True(chest.isCollected);
        chest.CollectChestRollback(6);
        Assert.False(chest.isCollected);
        // With the end moved to eight days ahead the player is no longer late, so the status is
        // worked out from the remaining time.
        chest._activeTo = now.AddDays(8);
        Assert.False(chest.isBeginner);
    }

    [Fact]
    public void ThePrisonersPriceAndCooldownGrow()
    {
        var chest = player.chestPrison;
        chest.ReadJson(Record("""{"available":false,"opened":4,"time":40}"""));
        Assert.Equal((600, 2000), (chest.cost, chest.secondsToChest));
        // A day is longer than the cooldown and is cut to its 2000 seconds. The tolerance of one
        // second covers the time between the two clock readings.
        chest.unlockTimeUtc = Clock.utcNow.AddDays(1);
        Assert.Equal(2000, (chest.unlockTimeUtc - Clock.utcNow).TotalSeconds, 1d);
        // An unlock time that has been reached makes the prisoner available, and the property then
        // returns the default value instead of the time set.
        chest.unlockTimeUtc = Clock.utcNow;
        Assert.Equal((true, default), (chest.isAvailable, chest.unlockTimeUtc));
    }

    /// <summary>
    /// A slot count of 9 gives the tiny chest again, the same as 1.
    /// </summary>
    [Theory]
    [InlineData(1, ChestType.RandomTiny)]
    [InlineData(6, ChestType.RandomBig)]
    [InlineData(9, ChestType.RandomTiny)]
    public void TheTypeOfARandomChestFollowsItsSlots(int slots, ChestType type) => Assert.Equal(type, ChestRandom.GetChestType(slots));
}
