/*
 * Pins down the balance tables and the functions that read them: costs, leagues, resources,
 * factions, chest contents, blessing levels, duel effects and loot. The theories pick values on
 * both sides of a limit, so a shifted row or a changed comparison shows up. Other tests pass
 * malformed JSON or unknown ids and check whether the entry is skipped, a default is used or null
 * is returned. Where a function depends on the player, the test first sets the state it needs.
 */
namespace Hexbanner.Tests;

public class TablesTests : GameTest
{
    /// <summary>
    /// A half block of ten minutes counts as a whole one, so 15 minutes cost 2 and 25 cost 3. The
    /// cost does not fall below 1, even for a time that has already passed.
    /// </summary>
    [Theory]
    [InlineData(-7, 1)]
    [InlineData(4, 1)]
    [InlineData(15, 2)]
    [InlineData(25, 3)]
    public void SkippingACooldownCostsOneDiamondPerTenMinutes(int minutes, int diamonds) =>
        Assert.Equal(diamonds, Tables.GetTimerUnlockCost(minutes));

    [Theory]
    [InlineData(10, 5000)]
    [InlineData(30, 1750000)]
    [InlineData(60, 12270000)]
    public void PlayerLevelsEndAtTheirExperienceLimit(int level, int experience) =>
        Assert.Equal(experience, Tables.Levels[level].XP);

    /// <summary>
    /// A league begins exactly at its limit: 99 is still Start and 100 is Stone. Negative ratings
    /// fall into the first league.
    /// </summary>
    [Theory]
    [InlineData(-5, "Start", 1)]
    [InlineData(99, "Start", 1)]
    [InlineData(100, "Stone", 1)]
    [InlineData(2999, "Platinum", 5)]
    [InlineData(3000, "Diamond", 7)]
    public void RatingsAreMappedToLeagues(int rating, string league, int diamonds)
    {
        var row = Tables.Leagues[Tables.GetPlayerLeague(rating)];
        Assert.Equal((league, diamonds), (row.Id, row.DiamondsMin));
    }

    /// <summary>
    /// Unknown ids and null give -1, which has to be checked before the result is used as an index.
    /// Gold is a currency and has no row here.
    /// </summary>
    [Theory]
    [InlineData("iron", 5)]
    [InlineData("crystal_3", 27)]
    [InlineData("gold", -1)]
    [InlineData(null, -1)]
    public void ResourcesAreFoundById(string? id, int index) => Assert.Equal(index, Tables.FindItemResourceIndex(id));

    [Theory]
    [InlineData("warrior_stone", 50, 4)]
    [InlineData("arena_sphere", 40, 14)]
    [InlineData("iron", 3, 0)]
    [InlineData("wood_2", 12, 15)]
    [InlineData("seal_2", 35, 31)]
    [InlineData("crystal_3", 55, 46)]
    public void ResourcesHaveAPriceAndALevel(string id, int diamonds, int level)
    {
        var row = Tables.ItemResources[Tables.FindItemResourceIndex(id)];
        Assert.Equal((diamonds, level), (row.DiamondCost, row.minLevel));
    }

    [Fact]
    public void FactionsAreSortedByDisplayOrder() => Assert.Equal(
        "Unknown Knights Northern Pirates Elves Dwarf Rogues Academy Orcs Undead Demons",
        string.Join(' ', Tables.GetSortedFactions().Select(faction => faction.Id)));

    [Fact]
    public void UnknownFactionNumbersUseTheDefaultRow() =>
        Assert.Equal(CreatureFaction.Unknown, Tables.GetFaction((CreatureFaction)99).Id);

    [Fact]
    public void AHugeChestContainsFiveDifferentAvailableResources()
    {
        var player = Player.current;
        player.level = 0;
        // With needApply the drawn resources are also credited to the player, which the last
        // assertion relies on: at least 2 of each.
        var results = Tables.GenerateChestResources(player, Tables.ChestResourcesTypes[4], needApply: true);
        var ids = results.Cast<ChestResultResources>().Select(result => result.resource.Id).ToList();
        Assert.Equal(5, ids.Distinct().Count());
        Assert.All(ids, id => Assert.Contains(id, Tables.AvailableChestFreeResources));
        Assert.All(ids, id => Assert.True(player.GetItemResource(id) >= 2));
    }

    /// <summary>
    /// The level is the number of limits reached. 50 points reach only the limit 0 and give 1, -5
    /// reach none, and exactly 300 reach all three.
    /// </summary>
    [Theory]
    [InlineData(50, 1)]
    [InlineData(-5, 0)]
    [InlineData(300, 3)]
    public void BlessingPointsDetermineTheLevel(int points, int level)
    {
        // The limits come from the player's cached variables and not from a fixed table, so they
        // have to be set first.
        Player.current.cache.vars.raw = new JObject { ["blessLevels"] = new JArray { 0, 100, 300 } };
        Assert.Equal(level, Tables.GetBlessLevel(points));
    }

    [Fact]
    public void IncompleteBalanceEffectsAreIgnored()
    {
        // The first effect lacks maxLevel and the last has the unknown type 9, so both are
        // dropped. The middle two are kept in their order, each as the class for its type.
        var effects = (JArray)JValue.FromJson("""
            [{"type":0,"attr":1,"factor":1,"class":2,"minLevel":1},
             {"type":0,"attr":1,"factor":0.5,"class":2,"minLevel":1,"maxLevel":3},
             {"type":3,"attr":1,"factor":1,"id":["Orc"]},
             {"type":9,"attr":1,"factor":1}]
            """)!;
        Assert.Equal([typeof(PvpEffectClass), typeof(PvpEffectCreatureList)],
            Tables.GetPvpEffects(effects)!.Select(effect => effect.GetType()));
        // An empty list gives null, so callers have to expect null as well as a list.
        Assert.Null(Tables.GetPvpEffects(new JArray()));
    }

    [Fact]
    public void LootIgnoresUnknownAndWeightlessResources()
    {
        var loot = (JObject)JValue.FromJson("""
            {"minItems":0,"maxItems":2,
             "items":[{"id":"iron","weight":3},{"id":"gold","weight":5},{"id":"wood","weight":0},null]}
            """)!;
        // Iron is the only candidate left: gold is no resource, wood has no weight and the last
        // entry is null. The random draw is therefore certain to return 5, the row index of iron.
        Assert.Equal(5, ItemResourcesConfiguration.FromJson(loot)!.GenerateLoot());
        loot["maxItems"] = 0;
        // A configuration that allows no items is refused when it is read, before anything is
        // drawn.
        Assert.Null(ItemResourcesConfiguration.FromJson(loot));
    }

    /// <summary>
    /// Currency names are case-sensitive and the value must be present and a whole number. After a
    /// refusal the out parameter holds 0 gold, so the return value has to be checked.
    /// </summary>
    [Theory]
    [InlineData("""{"currency":"gold","value":150}""", GameCurrency.Gold, 150, true)]
    [InlineData("""{"currency":"mage_stone","value":3}""", GameCurrency.MageStone, 3, true)]
    [InlineData("""{"currency":"Gold","value":150}""", GameCurrency.Gold, 0, false)]
    [InlineData("""{"currency":"diamonds","value":2.5}""", GameCurrency.Gold, 0, false)]
    [InlineData("""{"currency":"diamonds"}""", GameCurrency.Gold, 0, false)]
    public void MalformedCostsAreRejected(string text, GameCurrency currency, int value, bool isCost)
    {
        Assert.Equal(isCost, GameCost.TryReadFromJson((JObject?)JValue.FromJson(text), out var cost));
        Assert.Equal((currency, value), (cost.currency, cost.value));
        if (isCost)
            Assert.Equal(text, cost.ToJson()!.ToJson());
    }

    [Fact]
    public void SphereCostsUseTheSphereBalance()
    {
        // The gold differs from the sphere balance so that reading the wrong one would show. The
        // result is what the player holds, 2, and not the price of 5.
        Player.current.gold = 1000;
        Player.current.AddItemResource("arena_sphere", 2);
        Assert.Equal(2, new GameCost(GameCurrency.Spheres, 5).GetCurrentValue());
    }
}
