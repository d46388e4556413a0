/*
 * Runs the migrations of old saves on literal JSON and checks what they leave. The table in Fixes
 * hands one step a save and compares the changed object with the expected one, whatever the order
 * of its keys. The other tests go through Player.RunFixes with a version, or through ReadJson with
 * a save that has none, and so also cover which steps run and in which order. The steps change the
 * JObject in place, so the result is read from the same object that was passed in.
 */
namespace Hexbanner.Tests;

/// <summary>The migration of saves of older versions.</summary>
public class SaveFixTests : GameTest
{
    /// <summary>
    /// The text must have an object at its root, since the cast throws for an array or a number. A
    /// new tree is parsed per call, so a step that changes its input can't disturb another case.
    /// </summary>
    private static JObject Json(string text) => (JObject)JValue.FromJson(text)!;

    /// <summary>
    /// Each row holds a step, a save before it and the same save after it. The step is called
    /// directly, so the text needs no version. Keys missing from the third text must be gone:
    /// RunFixes2 turns 03:04:05+01:00 into 02:04:05 UTC, but drops "soon", which is no time.
    /// RunFixes8 takes 10 mage amulets without going below zero, so 23 becomes 13 and -4 becomes 0.
    /// RunFixes17 merges one GreatBootsHigh of level 2 with two BootsHighGL of level 3 into three
    /// of level 3, and renames the equipped entry too.
    /// </summary>
    public static TheoryData<Action<JObject>, string, string> Fixes => new()
    {
        {
            Player.RunFixes1,
            """{"worldMapData":{"nodes":{"2":{"a":1},"2_10_m1":{"b":2},"6":{}}}}""",
            """{"worldMapData":{"nodes":{"6":{},"3_0_m1":{"b":2},"1_2":{"a":1}}}}"""
        },
        {
            Player.RunFixes2,
            """{"timestamp":"2020-01-02T03:04:05+01:00"}""",
            """{"timestampUtc":"2020-01-02T02:04:05.0000000Z"}"""
        },
        { Player.RunFixes2, """{"timestamp":"soon"}""", "{}" },
        { Player.RunFixes4, """{"factions":[],"spells":[]}""", """{"factions":[],"spells":[]}""" },
        { Player.RunFixes5, """{"variables":{"seeds":1,"a":2}}""", """{"variables":{"a":2}}""" },
        {
            Player.RunFixes6,
            """{"worldMapData":{"nodes":{"2_1":{"enabled":true},"3_0_m1":{},"4_0_m1":{"enabled":true}}}}""",
            """{"worldMapData":{"nodes":{"2_1":{"enabled":true},"3_0_m1":{},"4_0_m1":{"enabled":true}}},"items":[{"name":"Ring","level":0,"amount":101}]}"""
        },
        {
            Player.RunFixes7,
            """{"factions":[{"id":"Orcs","isActivated":true},{"id":"Elves"}]}""",
            """{"factions":[{"id":"Orcs","isActivated":true,"currentSkin":"OrcsCommon","skinsAvailable":["OrcsCommon"]},{"id":"Elves"}]}"""
        },
        {
            Player.RunFixes8,
            """{"items":[{"name":"AmuletMage","amount":23},{"name":"AmuletMage","amount":-4},{"name":"Ring","amount":23}]}""",
            """{"items":[{"name":"AmuletMage","amount":13},{"name":"AmuletMage","amount":0},{"name":"Ring","amount":23}]}"""
        },
        {
            Player.RunFixes9,
            """{"winDuels":{"countWin":3,"time":5},"duels":{"winTime":9}}""",
            """{"duels":{"winTime":9,"winCount":3}}"""
        },
        { Player.RunFixes12, """{"items":[{"name":"Ring","amount":100}]}""", """{"items":[{"name":"Ring","amount":25}]}""" },
        {
            Player.RunFixes13,
            """{"factions":[{"id":"Knights","isAvailable":true},{"id":"Nobody","isAvailable":true},{"id":"Orcs"}]}""",
            """{"factions":[{"id":"Knights","isAvailable":true},{"id":"Nobody","isAvailable":true},{"id":"Orcs"}],"spells":[{"name":"Rage.Furiosity","countSlice":1}]}"""
        },
        {
            Player.RunFixes14,
            """{"factions":[{"id":"Knights","isAvailable":true}],"spells":[{"name":"Courage.Cannon","countSlice":4}]}""",
            """{"factions":[{"id":"Knights","isAvailable":true}],"spells":[{"name":"Courage.Cannon","countSlice":4}]}"""
        },
        { Player.RunFixes16, """{"task":{"tasks":[1,2],"timeTask":7}}""", """{"task":{"tasks":[1,2],"timeTask":[7,7]}}""" },
        {
            Player.RunFixes17,
            """{"items":[{"name":"GreatBootsHigh","level":2,"amount":1},{"name":"BootsHighGL","level":3,"amount":2,"x":1},{"name":"GreatBeltPirate","level":1,"amount":1},{"name":"Ring"}],"equippedItems":{"boots":"GreatBootsHigh","ring":"Ring"}}""",
            """{"items":[{"name":"BootsHighGL","level":3,"amount":3},{"name":"Ring"},{"name":"BeltPirateGL","level":1,"amount":1}],"equippedItems":{"boots":"BootsHighGL","ring":"Ring"}}"""
        },
        {
            Player.RunFixes21,
            """{"items":[{"name":"Ring","level":2}],"itemResources":{"a":5,"b":{"amount":1}}}""",
            """{"items":[{"name":"Ring","level":2,"amountEarned":1,"amountSpent":0,"levelEarned":2}],"itemResources":{"a":{"amount":5,"earned":5,"spent":0},"b":{"amount":1}}}"""
        },
        {
            Player.RunFixes39,
            """{"spells":[{"name":"Fire.Arrow","countSlice":4,"x":1}]}""",
            """{"spells":[{"name":"Fire.Arrow","countSlice":4,"countLocal":4,"countParcel":0}]}"""
        },
        {
            Player.RunFixes40,
            """{"items":[{"name":"Ring","amountEarned":4}]}""",
            """{"items":[{"name":"Ring","amountEarnedChest":0,"amountEarnedCraft":4,"amountEarnedBuyLocal":0,"amountEarnedBuyParcel":0}]}"""
        },
        {
            Player.RunFixes41,
            """{"unitsAvailable":[{"id":"Bear","amount":4}]}""",
            """{"unitsAvailable":[{"id":"Bear","amount":4,"amountChest":4,"amountRefill":0,"amountShop":0,"amountOffer":0,"amountGift":0}]}"""
        },
        {
            Player.RunFixes54,
            """{"timeLastCampaignWin":5}""",
            """{"timeLastCampaignWin":5,"volcanoWinStreak":100,"sandWinStreak":100,"timeLastVolcanoWin":5.0,"timeLastSandWin":5.0}"""
        },
        {
            Player.RunFixes57,
            """{"equippedItems":{"ring":"Ring","belt":""}}""",
            """{"equippedItems":{"ring":"Ring","belt":""},"extraEquipped":[{"ring":"Ring"},{},{},{}],"mainEquipPreset":0,"currentEquipPreset":0}"""
        },
    };

    /// <summary>
    /// The rows contain delegates, which xUnit can't serialize while it discovers tests, so they
    /// are enumerated when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Fixes), DisableDiscoveryEnumeration = true)]
    public void EachMigrationConvertsToTheNextVersion(Action<JObject> fix, string before, string after)
    {
        var save = Json(before);
        fix(save);
        AssertSame(Json(after), save);
    }

    /// <summary>Ignores the order of keys.</summary>
    private static void AssertSame(JValue? expected, JValue? actual) => Assert.Equal(Sorted(expected), Sorted(actual));

    /// <summary>
    /// Builds a text that is equal for equal content: keys are sorted at every depth, while lists
    /// keep their order, because the order of items counts. For example {"b":1,"a":[2]} becomes
    /// {a:[2],b:1}. Null has its own arm, as the last one calls ToJson on the value.
    /// </summary>
    private static string Sorted(JValue? value) => value switch
    {
        JObject map =>
            $"{{{string.Join(',', map.OrderBy(pair => pair.Key, StringComparer.Ordinal).Select(pair => $"{pair.Key}:{Sorted(pair.Value)}"))}}}",
        JArray list => $"[{string.Join(',', list.Select(Sorted))}]",
        null => "null",
        _ => value.ToJson(),
    };

    /// <summary>Six squads, the last of which is the defending one, at its index in each version.</summary>
    [Theory]
    [InlineData(10, 5)]
    [InlineData(14, 5)]
    [InlineData(19, 7)]
    [InlineData(33, 9)]
    [InlineData(48, 15)]
    [InlineData(52, 16)]
    [InlineData(56, 19)]
    public void TheSquadThatDefendsIsNeverLost(int version, int place)
    {
        // Squads 0 to 2 hold a unit, the one at place holds the defender, and the others hold a
        // single null, which is an empty squad. For version 52 the defender is at 16, so 3 to 15
        // and 17 to 19 are empty.
        var presets = new JArray();
        for (var i = 0; i < (version == 10 ? 6 : 20); i++)
            presets.Add(i < 3 || i == place ? new JArray { i < 3 ? $"unit{i}" : "defender" } : new JArray { null });
        // The version decides which steps run, so it must match the place where that version kept
        // its defender.
        var save = new JObject { ["version"] = version, ["presets"] = presets };
        Player.RunFixes(save);
        var squads = save.Array("presets")!;
        // Version 10 starts with 6 squads and has to grow to 20; the others must stay at 20.
        Assert.Equal(20, squads.Count);
        // The filter keeps the order and lets through all occupied squads, so a lost squad fails
        // here, and so does a second copy of the defender left at its old index.
        Assert.Equal(
            ["unit0", "unit1", "unit2", "defender"],
            squads.Where(squad => squad.Array()![0] is not null).Select(squad => squad.Array()![0].String()));
        // The defender ends at the last index, wherever it began. In version 56 it is already
        // there and must not be moved.
        Assert.Equal("defender", squads[19].Array()![0].String());
    }

    /// <summary>The first version had one squad, levels of spells by faction, and counts in digits.</summary>
    [Fact]
    public void TheOldestSaveBecomesAPlayer()
    {
        // There is no version key, so the save has to pass as the oldest one and run through the
        // whole chain.
        var save = Json("""
            {
              "level": 12, "gold": 500, "timestamp": "2020-01-02T03:04:05Z",
              "factions": [{"id": "Knights", "isActivated": true, "isAvailable": true, "isCurrent": true,
                "spellsAvailable": [{"id": "Courage.Cannon", "level": 1}, {"id": "Nothing", "level": 1}]}],
              "unitsAvailable": [{"id": "Footman", "amount": 8}, {"id": "Archer", "amount": 4}],
              "unitsPicked": [null, "Archer", "Footman"],
              "items": [{"name": "AmuletMage", "amount": 23}], "equippedItems": {"amulet": "AmuletMage"},
              "itemResources": {"mage_stone": 6}
            }
            """);
        var player = Player.current;
        player.ReadJson(save, out var written);
        Assert.Equal(2020, written.Year);
        // The skin isn't in the save: it is added for an activated faction, as the row of
        // RunFixes7 shows. The 6 stones were a bare number, which RunFixes21 wraps into an object
        // with an amount.
        Assert.Equal(
            (12, 500, "KnightsCommon", 6), (player.level, player.gold, player.skinId, player.GetItemResource("mage_stone")));
        // The null at the start of unitsPicked keeps its place, so the Archer stays at index 1.
        Assert.Equal("Archer", player.GetPickedUnit(1)!.name);
        Assert.Equal(13, player.GetEquippedItem(PlayerItemSlot.Amulet, 0)!.amount);
        // RunFixes21 starts the earned count from the amount, and RunFixes40 moves it to the
        // crafted one. It is 13 and not 23 because RunFixes8 has taken its 10 before.
        Assert.Equal(13, ((Player.ItemData)player.items[0]).amountEarnedCraft);
        Assert.True(player.GetAvailableSpellNew("Courage.Cannon")!.sliceCount > 1);
        // The save doesn't name this spell; RunFixes13 grants it for the available Knights.
        Assert.NotNull(player.GetAvailableSpellNew("Rage.Furiosity"));
        Assert.Equal(player.GetMaxRunes(), player.runes);
        // WriteJson stamps this version, so a new migration that raises it must change the number
        // here too.
        Assert.Equal(57, player.WriteJson().Int("version"));
    }

    /// <summary>
    /// The rows sit on both sides of two limits. RunFixes8 still cuts the amulets at version 8 but
    /// not at 9, and RunFixes13 still grants the spell at version 13 but not at 14.
    /// </summary>
    [Theory]
    [InlineData(8, 13, true)]
    [InlineData(9, 23, true)]
    [InlineData(13, 23, true)]
    [InlineData(14, 23, false)]
    public void TwoMigrationsAlsoRunForTheirOwnVersion(int version, int amulets, bool hasAbility)
    {
        // With 23 amulets the cut by 10 is visible, and with an empty list of spells the ability
        // can come from the migration alone.
        var save = Json("""{"items": [{"name": "AmuletMage", "amount": 23}], "factions": [{"id": "Knights", "isAvailable": true}], "spells": []}""");
        save["version"] = version;
        Player.RunFixes(save);
        Assert.Equal(amulets, save.Array("items")![0].Int("amount"));
        Assert.Equal(hasAbility, save.Array("spells")!.Any(spell => spell.String("name") == "Rage.Furiosity"));
    }
}
