/*
 * Opens chests through purchase orders and checks their contents, and also covers level gifts, the
 * market, profiles and the variables in the status. JoinWithArmy prepares a player whose saved
 * document names factions, creatures and spells, and Chest builds the order that Buy sends.
 * Several tests change the document between steps, since the results depend on what it says.
 * Blessings need two things: points in the table bless_points and remaining time in the document.
 */
namespace Hexbanner.Server.Tests;

public class ChestTests : ServerTest
{
    /// <summary>
    /// The five creatures that the test player owns. Tests compare results with this list, so a
    /// change here also changes what they expect.
    /// </summary>
    private static readonly string[] army = ["Footman", "Peasant", "Archer", "Healer", "Monk"];

    /// <summary>
    /// Builds the document by hand: two creatures of each kind, all five in one preset, and one
    /// known spell with five slices. The leadership of 900 per slot isn't part of the document and
    /// goes along as an extra field of the save.
    /// </summary>
    private TestPlayer JoinWithArmy(int level = 12)
    {
        var player = Join(level);
        player.Document["factions"] = JValue.FromJson("""[{"id": "Knights", "isCurrent": true}, {"id": "Pirates"}]""");
        player.Document["unitsAvailable"] = army.Select(name => (JValue)new JObject { ["id"] = name, ["amount"] = 2 }).ToJArray();
        player.Document["presets"] = new JArray { army.Select(name => (JValue)name).ToJArray() };
        player.Document["spells"] = JValue.FromJson("""[{"name": "Ice.Shard", "countSlice": 5}]""");
        player.Save(("extra", player.Payload(JValue.FromJson("""{"leadership": [900, 900, 900, 900, 900]}""")!)));
        return player;
    }

    /// <summary>
    /// The chest type is sent twice, as serverId and as chestType. Callers vary the time to make
    /// separate orders for the same chest.
    /// </summary>
    private static JObject Chest(int type, int time) => new()
    {
        ["type"] = 7,
        ["timestamp"] = time,
        ["serverId"] = type,
        ["chestType"] = type,
    };

    /// <summary>Chest types are the values of the client's ChestType.</summary>
    [Theory]
    [InlineData(3, 4, "unit")]
    [InlineData(4, 5, "unit")]
    [InlineData(12, 1, "unit")]
    [InlineData(16, 1, "unit")]
    [InlineData(6, 5, "gold diamonds unit scroll itemResource")]
    [InlineData(17, 1, "scroll")]
    [InlineData(19, 5, "scroll")]
    [InlineData(15, 7, null)]
    public void ChestContentsFollowTheRules(int type, int slots, string? kinds)
    {
        var player = JoinWithArmy(30);
        var contents = player.Buy(Chest(type, 1)).Array("chestResult")!;
        Assert.Equal(slots, contents.Count);
        // The kinds are one text separated by spaces, and Contains looks for the type as a part of
        // it. A row with null accepts any kind and checks only the number of slots.
        Assert.True(kinds is null || contents.All(reward => kinds.Contains(reward.String("type")!)));
        var units = contents.Where(reward => reward.String("type") == "unit").Select(reward => reward.Object("unit")).ToList();
        // A chest must not list the same creature twice; it should be one reward with a larger
        // count.
        Assert.Equal(units.Count, units.DistinctBy(unit => unit.String("id")).Count());
        Assert.All(units, unit => Assert.True(unit.Int("count") > 0 && Server.Catalogue.Creatures.ContainsKey(unit.String("id")!)));
        // Five more orders for the same chest at times 2 to 6. At least one must differ from the
        // first, otherwise the contents would be fixed. Single repetitions are allowed.
        var others = Enumerable.Range(2, 5).Select(time => player.Buy(Chest(type, time)).Array("chestResult")!.ToJson());
        Assert.Contains(others, other => other != contents.ToJson());
    }

    [Fact]
    public void KnownSpellsWithFewSlicesGrowFirst()
    {
        var player = JoinWithArmy(30);
        var known = Tables.GetFaction(CreatureFaction.Knights).spellsName!.SelectMany(tree => tree).Take(4).ToList();
        // The first two spells get 1 slice and the other two 60, which makes clear which ones are
        // behind.
        player.Document["spells"] = known.Select((name, place) => (JValue)new JObject { ["name"] = name, ["countSlice"] = place < 2 ? 1 : 60 }).ToJArray();
        player.Save();
        // A bought book holds a new spell and slices of a known one.
        var grown = Enumerable.Range(1, 20).Select(time => player.Buy(Chest(18, time)).Array("chestResult")!.Object(1).Object("spell").String("id")!);
        // In twenty books, both spells with 1 slice must turn up and neither of those with 60.
        // Distinct removes the repetitions, and sorting both sides makes the order irrelevant.
        Assert.Equal(known.Take(2).Order(), grown.Distinct().Order());
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3600, 4)]
    public void ABlessingRaisesTheDiamondsOfTheDuelChest(int blessingSeconds, int diamonds)
    {
        var player = JoinWithArmy();
        // The 800 points are present in both rows. Only the remaining time differs, so the points
        // alone must not raise the diamonds from 1 to 4.
        Server.Db.Run("insert into bless_points (account, points) values (?1, 800)", player.Document.Long("userId"));
        player.Document["blessing"] = new JObject { ["time"] = blessingSeconds };
        Assert.Contains(player.Buy(Chest(6, 1)).Array("chestResult")!, reward => reward.Int("diamonds") == diamonds);
    }

    [Fact]
    public void TheWarriorChestKeepsWhatItCollectedDuringABlessing()
    {
        var player = JoinWithArmy();
        Server.Db.Run("insert into bless_points (account, points) values (?1, 800)", player.Document.Long("userId"));
        // The stars are a running total: 0 at the start, 100 reached during the blessing and 101
        // after its end. If the last save valued the whole total without the blessing, the 200
        // diamonds below would shrink.
        foreach (var (blessingSeconds, stars) in new[] { (3600, 0), (3600, 100), (0, 101) })
        {
            player.Document["blessing"] = new JObject { ["time"] = blessingSeconds };
            player.Document["starsEarned"] = stars;
            player.Save();
        }
        Assert.Equal(200, player.Ask("getWarriorChest").Int("currentDiamonds"));
    }

    [Fact]
    public void ContentsDrawnByTheClientAreConfirmedAndUnknownChestsRefused()
    {
        var player = JoinWithArmy();
        // For this chest type the client sends the contents itself. The server returns the gold
        // but leaves out the experience.
        var normal = Chest(1, 1);
        normal["results"] = JValue.FromJson("""[{"type": "xp", "xp": 5}, {"type": "gold", "gold": 7}]""");
        Assert.Equal("""[{"type":"gold","gold":7}]""", player.Buy(normal).Array("chestResult")!.ToJson());
        // The same chest without "results" is invalid input, because there is nothing to confirm.
        // Type 5 is refused for another reason, as not available.
        Assert.Equal("invalid_input", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Chest(1, 2)))));
        Assert.Equal("not_available", player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(Chest(5, 3)))));
    }

    [Fact]
    public void ANewLevelSendsRecruitsAndGiftsOnce()
    {
        var player = JoinWithArmy(4);
        // Fetches the parcels of level 4 before the level rises.
        player.Ask("getParcels");
        player.Document["level"] = 8;
        player.Save();
        // The second save reports level 8 again and must not send the gifts a second time. The
        // list of types below would then contain duplicates.
        player.Save();
        var parcels = player.Ask("getParcels").Array("items")!;
        Assert.Equal([1, 3, 6, 12, 15], parcels.Select(parcel => parcel.Int("type")).Order());
        var recruits = parcels.Single(parcel => parcel.Int("type") == 15).Object("extra").Array("chestResults")!;
        var joined = recruits.Select(reward => reward.Object("unit").String("id")!).ToList();
        // Except leaves what isn't in the army, so exactly one new kind may join. The next check
        // makes sure that owned creatures are among the recruits too.
        Assert.Equal(["Patrolman"], joined.Except(army));
        Assert.Contains("Footman", joined);
        Assert.Equal(4, parcels.Single(parcel => parcel.Int("type") == 3).Object("extra").Array("chestResults")!.Count);
    }

    [Fact]
    public void TheMarketOffersDifferentOwnedCreatures()
    {
        var player = JoinWithArmy();
        var refill = player.Buy(new JObject { ["type"] = 9, ["timestamp"] = 1, ["serverId"] = 0 }).Array("refill")!;
        // Five offers for five owned kinds: comparing the sorted lists proves that none is
        // missing, repeated or foreign.
        Assert.Equal(army.Order(), refill.Select(name => name.String()!).Order());
    }

    [Fact]
    public void ProfilesOfPlayersAndAiPlayersCanBeRequested()
    {
        var player = JoinWithArmy();
        var other = Join();
        // Another player asks, so the answer comes from what the owner has saved on the server.
        var seen = other.Ask("getProfile", ("id", player.Document.Long("userId")));
        Assert.Equal(("Knights", 12, 5), (seen.String("faction"), seen.Int("level"), seen.Array("army")!.Count));
        // An account with a rival number belongs to an AI player. Number 1 has to lie between 3300
        // and 3500 points.
        var aiPlayer = other.Ask("getProfile", ("id", Server.Db.Number("select id from account where rival = 1")));
        Assert.StartsWith("[AI] ", aiPlayer.String("name"), StringComparison.Ordinal);
        Assert.InRange(aiPlayer.Int("rating"), 3300, 3500);
        Assert.Equal(5, aiPlayer.Array("army")!.Count);
        Assert.Equal("not_found", other.Refused("getProfile", ("id", 99999)));
        Server.Db.Run("insert into bless_points (account, points) values (?1, 800)", player.Document.Long("userId"));
        // The stored 800 points stay the same in both rounds, but the profile shows them only
        // while blessing time remains.
        foreach (var (time, points) in new[] { (0, 0), (3600, 800) })
        {
            player.Document["blessing"] = new JObject { ["time"] = time };
            player.Save();
            Assert.Equal(points, other.Ask("getProfile", ("id", player.Document.Long("userId"))).Int("blessPoints"));
        }
    }

    [Fact]
    public void VariablesChangeWithLevelAndSeason()
    {
        var player = Join(40);
        Assert.Equal(38, player.Status.Object("vars").Object("restrictions").Int("secondaryXPFactor"));
        var season = player.Status.Object("vars").Int("currentSeason");
        player.Document["level"] = 41;
        player.Save();
        // Moves on by one season, which lasts 28 days. The level has been saved before, so the
        // next status reflects both changes.
        Clock.Skip(TimeSpan.FromDays(28));
        player.Ask("getStatus");
        var vars = player.Status.Object("vars");
        // One level more lowers the factor from 38 to 15, and the season number rises by exactly
        // one.
        Assert.Equal((15, 60, season + 1),
            (vars.Object("restrictions").Int("secondaryXPFactor"), vars.Object("restrictions").Int("maxLevel"), vars.Int("currentSeason")));
    }
}
