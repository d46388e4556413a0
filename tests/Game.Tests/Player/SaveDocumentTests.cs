/*
 * Tests that a player survives being written to JSON and read back, and that damaged or incomplete
 * saves are handled. MakeRichSave fills the shared player and returns its document, which the
 * tests compare, change at random or load again. Write leaves out the time of saving, so two
 * documents of the same state are equal as text. Change damages one value of a document, and
 * AssertHas compares a document with just the entries that a case expects.
 */
using System.Reflection;

namespace Hexbanner.Tests;

public class SaveDocumentTests : SessionTest
{
    private static JObject Json(string text) => (JObject)JValue.FromJson(text)!;

    private static JObject Write(Player player)
    {
        var save = player.WriteJson();
        // The time differs from one write to the next and would make every comparison of texts
        // fail.
        save.Remove("timestampUtc");
        return save;
    }

    /// <summary>A player with a value for every key.</summary>
    private static JObject MakeRichSave()
    {
        player.level = 31;
        player.RefreshFactions();
        foreach (var unit in CreatureMetadata.EnsurePalette().Take(9))
            player.AddUnits(unit, 20);
        // Items of the same slot replace each other at index 1, so fewer than twelve may end up
        // equipped, while all of them stay owned.
        foreach (var item in Item.EnsurePalette().Take(12))
            player.SetEquippedItem(item.slot, player.AddItem(item, 2, ItemSource.Craft), 1);
        player.GetItem(Item.Find("Ring"))?.SetEnchant("ring", 5, 60);
        player.AddItemResource(new ItemResource { id = "mage_stone", amount = 7 });
        player.SetItemsEnchantCooldown(30, 6);
        // A number, a text and a null in one list check that free variables keep their types and
        // their empty places.
        player.variables["seen"] = new JArray { 1, "two", null };
        player.worldMapData["nodes"] = new JObject { ["1_1"] = new JObject { ["enabled"] = true } };
        player.ReportMainEvent(["Bear"], 2, ["Archer"], null, 3, null, 60);
        player.pendingDuel = new PlayerPendingDuel { enemyId = 5, kills = 3 };
        player._specialUnits.Add(new PlayerSpecialUnit("Bear", 2));
        player.seenUnits.Add("Bear");
        player._parcelsConsumed.AddRange([3, 8]);
        // Drawing a number gives this generator a state, so that the save has one to write.
        player.GetRandomValue(Player.NumSeedTask, 0, 5);
        player.currentPreset = 2;
        player.timeWatchingBoss = new DateTime(2024, 5, 1, 10, 0, 0, DateTimeKind.Local);
        return Write(player);
    }

    [Fact]
    public void ASavedPlayerIsRestoredCompletely()
    {
        var save = MakeRichSave();
        Assert.Equal("version", save.Keys.First());
        player.Reset();
        // Guards the test itself: if Reset left the player as it was, the comparison after loading
        // would prove nothing.
        Assert.NotEqual(save.ToJson(), Write(player).ToJson());
        player.ReadJson(Json(save.ToJson()), out _);
        Assert.Equal(save.ToJson(), Write(player).ToJson());
    }

    /// <summary>The numbers and booleans of a save, each with the field to which it belongs.</summary>
    private static readonly (string Key, FieldInfo Field)[] simple =
    [
        .. """
            userId xp gold diamonds runes level _allEarnedGold _allSpendGold allEarnedDiamonds:_allEarnedDiamond
            allSpendDiamonds:_allSpendDiamond allOpenChestFree allFreeAutobattleAttempts runesRecovery:_runeRecoveryTime
            chestToCollect reachedMaxLevel totalNodeChecks _campaignWinStreak _volcanoWinStreak _sandWinStreak
            lastReadTextMessageId isGlobalTop _timeLastCampaignWin _timeLastVolcanoWin _timeLastSandWin reserveEmailTimer
            totalReserveShow additionalContentType teamFightBattleTimer teamFightCancelTimer onlineArenaId arenaPreset
            duelPreset bossPreset survivalPreset commonPreset campaignPreset currentPreset newTaskAlert seasonId
            watchedEventmainId mainEquipPreset currentEquipPreset _logCounter _itemsEnchantCooldown
            _itemsEnchantCooldownTimestamp
            """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(':')).Select(names =>
            (names[0].TrimStart('_'), typeof(Player).GetField(names[^1])!)),
    ];

    /// <summary>All values differ, so that missing and mixed up keys are noticed.</summary>
    private static object ValueOf(FieldInfo field, int number) =>
        field.FieldType == typeof(bool) ? number % 2 == 0
        : field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, 1 + number % 2)
        : Convert.ChangeType(field.Name.EndsWith("Preset") ? 1 + number % 3 : number, field.FieldType);

    /// <summary>
    /// The two starting numbers differ in parity. Each boolean is thus saved once as true and once
    /// as false, and each enum once as 1 and once as 2, so a field that is stuck at one value is
    /// found in one of the runs.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void EachSavedNumberIsLoadedIntoItsField(int first)
    {
        // Fills the rest of the player first, so that the numbers are saved together with units,
        // items and presets.
        MakeRichSave();
        var values = simple.Select((entry, i) => ValueOf(entry.Field, first + i)).ToArray();
        for (var i = 0; i < simple.Length; i++)
            simple[i].Field.SetValue(player, values[i]);
        var save = Write(player);
        // Every field goes back to the default of its type, so a value found after loading must
        // have come from the save.
        foreach (var (_, field) in simple)
            field.SetValue(player, Activator.CreateInstance(field.FieldType));
        player.ReadJson(Json(save.ToJson()), out _);
        for (var i = 0; i < simple.Length; i++)
        {
            // The key in the document and the field can have different names: an entry such as
            // runesRecovery:_runeRecoveryTime gives both, and otherwise the key is the field name
            // without its leading underscore. Each is checked separately, so a wrong key is
            // noticed even when writing and reading agree on it.
            var (key, field) = simple[i];
            Assert.Equal((key, Convert.ToSingle(values[i])), (key, save[key] is JNumber ? save.Float(key) : Convert.ToSingle(save.Bool(key))));
            Assert.Equal((key, values[i]), (key, field.GetValue(player)));
        }
    }

    /// <summary>Loading an invalid save gives either a usable player or an exception and an empty player.</summary>
    [Fact]
    public void AnInvalidSaveLeavesAnEmptyPlayer()
    {
        var text = MakeRichSave().ToJson();
        // The fixed seed makes each run damage the saves in the same sequence, so a failure can be
        // repeated.
        var random = new Random(5);
        var (read, refused) = (0, 0);
        for (var i = 0; i < 600; i++)
        {
            // The text is parsed anew each time because Change alters the document in place.
            // Otherwise the damage would pile up over the 600 rounds.
            var save = Json(text);
            for (var changes = random.Next(1, 4); changes > 0; changes--)
                Change(save, random);
            try
            {
                player.ReadJson(save, out _);
                read++;
            }
            catch (Exception)
            {
                refused++;
                // A refused save must not leave a half-loaded player: what was read before the
                // exception has to be gone, and so has the player of the round before.
                Assert.Equal(
                    (false, 0, 0, 0, 0),
                    (player.hasContent, player.gold, player.items.Count, player.unitsAvailable.Count, player.level));
                continue;
            }
            // A player that was read must also be usable, so letting time pass and writing the
            // extra data may not throw.
            player.Step(10, true);
            player.WriteExtraJson();
            // Loading can hire a hero as a replacement for a missing current one, so the second round trip is compared.
            player.ReadJson(Write(player), out _);
            var again = Write(player).ToJson();
            player.ReadJson(Json(again), out _);
            Assert.Equal(again, Write(player).ToJson());
        }
        // Both outcomes must be frequent among the 600 rounds. If nearly all saves were refused,
        // or nearly none, one branch of the test would hardly check anything.
        Assert.True(read > 100 && refused > 100, $"{read} read, {refused} refused");
    }

    private static void Change(JValue save, Random random)
    {
        // Removes or replaces a random value of the document.
        while (true)
        {
            // Gives maps and lists the same three tools: their keys or indexes, a reader, and a
            // writer whose last argument removes the entry instead of setting it.
            var (keys, get, set) = save switch
            {
                JObject map => (map.Keys.Cast<object>().ToList(), new Func<object, JValue?>(key => map[(string)key]),
                    new Action<object, JValue?, bool>((key, value, isGone) =>
                    {
                        if (isGone)
                            map.Remove((string)key);
                        else
                            map[(string)key] = value;
                    })),
                JArray list => (
                    Enumerable.Range(0, list.Count).Cast<object>().ToList(), key => list[(int)key],
                    (key, value, isGone) =>
                    {
                        if (isGone)
                            list.RemoveAt((int)key);
                        else
                            list[(int)key] = value;
                    }
                ),
                _ => throw new InvalidOperationException(),
            };
            // Only the document itself can be empty here, since the walk enters no empty value.
            // There is then nothing to damage.
            if (keys.Count == 0)
                return;
            var chosen = keys[random.Next(keys.Count)];
            // A value with content is entered in three of four cases, so most changes land deep in
            // the document, but whole branches are hit too.
            if (get(chosen) is { } inner && inner.Count() > 0 && random.Next(4) > 0)
            {
                save = inner;
                continue;
            }
            // Ten replacements of wrong type, out of range or empty. In one of four cases the
            // entry is removed and the chosen replacement is not used.
            JValue?[] others =
                [null, -1, int.MaxValue, 1e30, "", "nobody", true, new JArray(), new JObject(), new JArray { "x" }];
            set(chosen, others[random.Next(others.Length)], random.Next(4) == 0);
            return;
        }
    }

    /// <summary>
    /// Numbers out of range are cut or replaced: level 75 becomes 60, runes of -1 become 10.
    /// Missing totals are derived, so 50 gold count as 50 earned and none spent. The preset keeps
    /// one Archer, because the second is a duplicate and no Bear is owned, and is filled up to five
    /// places. Unknown units, factions and items are skipped, and a ring cannot be worn as armor.
    /// The spelling isAvialable is read, but isAvailable is written.
    /// </summary>
    [Theory]
    [InlineData("""{}""", """{"level":1,"xp":0,"gold":0,"runes":10,"currentPreset":0}""")]
    [InlineData(
        """{"level":75,"xp":-5,"runes":-1,"currentPreset":99}""",
        """{"level":60,"xp":0,"runes":10,"currentPreset":0}""")]
    [InlineData(
        """{"gold":50,"diamonds":7}""",
        """{"allEarnedGold":50,"allSpendGold":0,"allEarnedDiamonds":7,"allSpendDiamonds":0}""")]
    [InlineData(
        """{"unitsAvailable":[{"id":"Archer","amount":5},{"id":"Bear","amount":0}],"presets":[["Archer","Archer","Bear"]]}""",
        """{"presets":[["Archer",null,null,null,null]]}""")]
    [InlineData(
        """{"unitsAvailable":[{"id":"Nobody","amount":5},{"id":"Archer","amount":5}]}""",
        """{"factions":[{"id":"Knights","isCurrent":true}]}""")]
    [InlineData(
        """{"factions":[{"id":"Elves","isAvialable":false},{"id":"Orcs"},{"id":"7"},{"id":"Nobody"}]}""",
        """{"factions":[{"id":"Elves","isAvailable":false},{"id":"Orcs","isAvailable":true}]}""")]
    [InlineData(
        """{"items":[{"name":"Ring","amount":2},{"name":"Nothing"}],"equippedItems":{"ring":"Ring","armor":"Ring"}}""",
        """{"items":[{"name":"Ring","amount":2}],"equippedItems":{"ring":"Ring"}}""")]
    [InlineData(
        """{"itemResources":{"nothing":{"amount":5}},"seeds":5,"exchangeOperations":5}""",
        """{"itemResources":null,"exchangeOperations":null}""")]
    public void MissingAndUnknownSaveEntriesReadAsDefaults(string save, string expected)
    {
        var document = Json(save);
        // The cases name no version, so each is read as a save of version 57.
        document["version"] = 57;
        player.ReadJson(document, out _);
        AssertHas(Json(expected), player.WriteJson(), "");
    }

    /// <summary>
    /// Walks down the expected document only, so a case lists just the entries it is about and
    /// other keys of the save are ignored. Lists are compared by position.
    /// </summary>
    private static void AssertHas(JValue? expected, JValue? actual, string path)
    {
        switch (expected)
        {
            case JObject map:
                foreach (var (key, value) in map)
                    AssertHas(value, actual.Value(key), $"{path}/{key}");
                break;
            case JArray list:
                for (var i = 0; i < list.Count; i++)
                    AssertHas(list[i], actual.Array()![i], $"{path}/{i}");
                break;
            default:
                // Values are compared as text, and the path is part of the comparison, so a
                // failure tells where in the save it lies.
                Assert.Equal((path, expected.String()), (path, actual.String()));
                break;
        }
    }
}
