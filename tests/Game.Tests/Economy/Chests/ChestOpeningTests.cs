/*
 * Runs chest and scroll openings as coroutines against a scripted server. An opening first
 * reserves an order; what follows depends on the reply: the contents come with the answer to a
 * later save, are drawn by the client, or the chest stays closed. Fill installs the usual script
 * in the inherited answer delegate and collects the reservations in received, while tests about
 * interruptions keep a request open and answer it later. Most assertions compare the player's
 * balance with the amounts set in the constructor, so changing those changes the expected numbers.
 */
namespace Hexbanner.Tests;

public class ChestOpeningTests : SessionTest
{
    /// <summary>
    /// Gives every test the same known stock. Reading null puts the free chest back in its initial
    /// state, with one chest ready to open.
    /// </summary>
    public ChestOpeningTests()
    {
        player.level = 20;
        foreach (var faction in Tables.Factions.Skip(1))
            player.AddFaction(faction.Id, true);
        player.chestFree.ReadJson(null);
        player.diamonds = 1000;
        player.gold = 100_000;
    }

    /// <summary>
    /// Lets the server accept every order and confirm it with the next save, or refuse it with this error code.
    /// </summary>
    private void Fill(string contents, string? refusal = null) => answer = (action, form, request) =>
    {
        // A reservation is only accepted or refused here; the contents follow in the reply to the
        // save.
        if (action == "reserveExchangeOperation")
        {
            received.Add(form);
            if (refusal is null)
                request.Answer(new JObject { ["result"] = new JObject() });
            else
                request.Fail(new RemoteError(refusal));
            return;
        }
        // Every other action is treated as a save. Each order in it is sent back with its own
        // timestamp and serverId, so the client can tell which operation is settled. A save
        // without orders gets an empty list.
        var settled = new JArray();
        foreach (var order in JValue.FromJson(form.String("data")).Array("exchangeOperations") ?? [])
            settled.Add(new JObject
            {
                ["type"] = 7,
                ["timestamp"] = order.Long("timestamp"),
                ["serverId"] = order.Long("serverId"),
                ["chestResult"] = JValue.FromJson(contents),
            });
        request.Answer(new JObject { ["result"] = new JObject { ["exchangeOperations"] = settled } });
    };

    [Fact]
    public void APremiumChestIsPaidAndItsContentsComeFromTheServer()
    {
        // The third entry names an unknown unit and the fourth has no scroll data. Neither may
        // stop the usable entries from being credited.
        Fill("""[{"type":"gold","gold":5},{"type":"itemResource","resource":{"id":"iron","count":3}},{"type":"unit","unit":{"id":"Nobody"}},{"type":"scroll"}]""");
        var gold = player.gold;
        var xp = player.xp;
        Finish(player.chestPremium.Consume());
        // The chest costs 350 diamonds, so 650 of the 1000 remain. Gold is compared as a
        // difference because the player already has some.
        Assert.Equal(
            (650, 5, 3, 1),
            (player.diamonds, player.gold - gold, player.GetItemResource("iron"), player.chestPremium._chestsOpened));
        Assert.True(player.xp > xp);
        Assert.Equal(4, received[0].Object("exchangeOperation").Int("serverId"));
    }

    /// <summary>If the game ends at any time, a chest is either unopened or pending.</summary>
    [Fact]
    public void AnInterruptedOpeningIsSavedTogetherWithItsChestCount()
    {
        player.chestDuels.ReadJson((JObject)JValue.FromJson("""{"medals":10,"count":1}""")!);
        Save(isLocalSave: true);
        // Reservations are accepted but saves get no reply, so both orders stay pending.
        answer = (action, _, request) =>
        {
            if (action == "reserveExchangeOperation")
                request.Answer(new JObject { ["result"] = new JObject() });
        };
        // The openings are only started here, because the confirmation that would complete them
        // does not come.
        player.hostBehaviour.StartCoroutine(player.chestDuels.Consume(new ValueRef<bool>()));
        player.hostBehaviour.StartCoroutine(player.scrollFree.Consume());
        Restart();
        // Two stored orders with both counts at 0 show that taking the chest and recording its
        // order reach the save together. An order without the reduced count would give the chest
        // twice, the reverse would lose it.
        Assert.Equal((2, 0, 0), (player._exchangeOperations.Count, player.chestDuels.count, player.scrollFree.count));
    }

    [Fact]
    public void AReplyForThePreviousPlayerDoesNotChargeTheNextOne()
    {
        PendingCall? waiting = null;
        // Keeps the request open, so the test decides when the reply arrives.
        answer = (_, _, request) => waiting = request;
        player.hostBehaviour.StartCoroutine(player.chestPremium.Consume());
        // The player and the session are replaced while the first order is still waiting.
        Begin();
        Remote.SetRemoteSession("next");
        waiting!.Answer(new JObject { ["result"] = new JObject() });
        // Gives the old coroutine time to act on the late reply; without it the check could pass
        // too early.
        RunSeconds(1);
        // 50 is the untouched balance of the new player, who has not been charged the 350 and has
        // no order.
        Assert.Equal((50, 0), (player.diamonds, player._exchangeOperations.Count));
    }

    /// <summary>
    /// Four ways of opening meet the same refusal. Neither an unreachable server nor a running
    /// cooldown may cost currency, medals or a stored chest, or raise a counter.
    /// </summary>
    [Theory]
    [InlineData("no_host")]
    [InlineData("bad_cooldown")]
    public void AFailedChestOrderCostsNothing(string error)
    {
        Fill("[]", error);
        var flag = new ValueRef<bool>();
        player.chestDuels.ReadJson((JObject)JValue.FromJson("""{"medals":10,"count":1}""")!);
        Finish(player.chestPremium.Consume());
        Finish(player.chestDuels.Consume(flag));
        Finish(player.scrollNormal.Consume());
        Finish(player.chestNormal.ConsumeExtraCost(new GameCost(GameCurrency.Gold, 500), flag, 3));
        Assert.Equal((1000, 100_000, 10, 1, 0), (
            player.diamonds, player.gold, player.chestDuels.medalsTotal, player.chestDuels.count,
            player.scrollNormal._chestsOpened + player.chestPremium._chestsOpened + player.chestNormal._chestsOpened));
        // The flag reports a successful opening to the caller, so it has to stay false here.
        Assert.True(player.scrollNormal.isAvailable && !flag.Value);
    }

    [Fact]
    public void AFreeChestOfAnOfferIsGivenOnceOffline()
    {
        Fill("[]", "no_host");
        var flag = new ValueRef<bool>();
        // With a price of 0 the client may draw the contents itself when the server can't be
        // reached. The flag then turns true, which tells the offer that it has been used.
        Finish(player.chestNormal.ConsumeExtraCost(new GameCost(GameCurrency.Gold, 0), flag, 3));
        Assert.Equal((true, true), (flag.Value, player.chestNormal.result is { Count: > 0 }));
        Assert.NotNull(EngineObject.FindObjectOfType<Shop2ChestResultPopup>());
    }

    [Fact]
    public void FreeChestsCanBeOpenedOffline()
    {
        Fill("[]", "no_host");
        // The contents are random, so the rules are checked over many draws. Each round starts
        // with one fresh chest and must end with none.
        for (var i = 0; i < 30; i++)
        {
            player.chestFree.ReadJson(null);
            var gold = player.gold;
            Finish(player.chestFree.Consume());
            var drawn = player.chestFree.result!;
            Assert.Equal((0, 4), (player.chestFree.count, drawn.Count));
            Assert.InRange(player.gold - gold, 100, 120);
            // Creatures of Elite rareness or above may come from an offline chest only if they are
            // on the offline list.
            Assert.All(drawn.OfType<ChestResultUnit>(), unit => Assert.True(
                unit.creature!.rareness < CreatureRareness.Elite || Tables.OfflineCreatures.Contains(unit.creature.className)));
        }
        // The total counter is not affected by resetting the chest and so counts all 30 rounds.
        Assert.Equal(30, player.allOpenChestFree);
    }

    [Fact]
    public void AFreeChestCanBeOpenedAgainIfItsScreenClosedDuringTheRequest()
    {
        PendingCall? waiting = null;
        answer = (_, _, request) => waiting = request;
        // The coroutine runs on this object and not on the player's host, so destroying the object
        // ends it midway.
        var screen = new GameObject("Screen").AddComponent<Preload>();
        // Only a chest with a treasure asks the server.
        for (var i = 0; i < 200 && waiting is null; i++)
        {
            player.chestFree.ReadJson(null);
            screen.StartCoroutine(player.chestFree.Consume());
            HeadlessHost.Run(2);
        }
        // The opening stops before its reply arrives, so nothing after its waiting point runs. A
        // mark such as "opening in progress" that is cleared only there would block the chest from
        // now on.
        EngineObject.DestroyImmediate(screen.gameObject);
        waiting!.Fail(new RemoteError("not_yours"));
        HeadlessHost.Run(2);

        Fill("[]", "no_host");
        // The second attempt must go through and use up the chest.
        Finish(player.chestFree.Consume());
        Assert.Equal(0, player.chestFree.count);
    }

    [Fact]
    public void AFreeChestStaysClosedIfTheServerRefusesIt()
    {
        Fill("[]", "not_yours");
        // Only some draws lead to a request, so chests are opened until one has been received.
        // Those before it open without the server, and the reset gives each round a new chest.
        for (var i = 0; i < 200 && received.Count == 0; i++)
        {
            player.chestFree.ReadJson(null);
            Finish(player.chestFree.Consume());
        }
        // The refused chest is still there, and no result from an earlier round is left to be
        // shown.
        Assert.Equal((1, null), (player.chestFree.count, player.chestFree.result));
    }

    [Fact]
    public void ANormalChestOpenedByTheClientIsPaidAndLogged()
    {
        Fill("[]");
        player._log.Clear();
        // A round that ends without a result is repeated. Resetting the chest brings the price
        // back to 1000, and the gold is set to exactly that, so a paid opening leaves 0.
        for (var tries = 0; tries < 1000 && player.chestNormal.result is null; tries++)
        {
            player.chestNormal.ReadJson(null);
            player.gold = 1000;
            Finish(player.chestNormal.Consume());
        }
        Assert.Equal((0, 4, false), (player.gold, player.chestNormal.result?.Count, player.chestNormal.isAvailable));
        Assert.Contains(
            """{"id":"normal","cost":1000,"gold":-1000,"results":[""", player._log.ToString(), StringComparison.Ordinal);
        // The chest is ready again but the gold is spent, so this opening must fail and leave it
        // available.
        player.chestNormal.ReadJson(null);
        Finish(player.chestNormal.Consume());
        Assert.True(player.chestNormal.isAvailable);
    }

    [Fact]
    public void APrisonerIsRansomedOnceForGold()
    {
        // Cleared first, so that the value found afterwards must come from Consume.
        player.shouldSave = false;
        Assert.Equal(2, player.chestPrison.Consume()!.Count);
        Assert.True(player.shouldSave);
        // The first ransom costs 200 of the 100,000 gold. The second call returns null because the
        // prisoner is gone.
        Assert.Equal(99_800, player.gold);
        Assert.Null(player.chestPrison.Consume());
    }

    [Fact]
    public void AMapTreasureAlwaysContainsARareCreature()
    {
        // Repeated because the contents are random: six entries each time, with at least one unit
        // of Rare or above.
        for (var i = 0; i < 30; i++)
        {
            var results = ChestPremiumSmall.GenerateChestResultOld();
            Assert.Equal(6, results.Count);
            Assert.Contains(results.OfType<ChestResultUnit>(), unit => unit.creature!.rareness >= CreatureRareness.Rare);
        }
    }

    [Fact]
    public void BeginnersDrawSpellsOfTheirHeroesFaction()
    {
        // The counter starts at 2 and grows by the number of scrolls drawn, so five draws lead to
        // 7.
        player.variables["countOpenedScrollSlice"] = 2;
        var results = ScrollFree.Consume(5).Cast<ChestResultScroll>().Select(result => result.spell!.name).ToList();
        Assert.Equal((5, 7), (results.Distinct().Count(), player.variables.Int("countOpenedScrollSlice")));
        // At least two of the five spells have to belong to the faction of the player's hero.
        Assert.True(results.Count(name => Tables.GetFaction(player.faction).HasSpells(name)) >= 2);
    }

    [Theory]
    [InlineData("no_host", true)]
    [InlineData("not_available", true)]
    [InlineData("bad_cooldown", false)]
    public void AFreeScrollThatTheServerCannotOpenIsDrawnByTheClientUnlessItsCooldownIsRunning(string error, bool isOpened)
    {
        Fill("[]", error);
        player.scrollFree.ReadJson(null);
        var slices = player.allCountSlice;
        Finish(player.scrollFree.Consume());
        // When the client draws, the total grows by one and the stored scroll is used up. With a
        // running cooldown both numbers stay as they were.
        Assert.Equal(isOpened ? (slices + 1, 0) : (slices, 1), (player.allCountSlice, player.scrollFree.count));
    }

    [Theory]
    [InlineData(ChestType.Normal, 1)]
    [InlineData(ChestType.Premium, 2)]
    [InlineData(ChestType.PremiumSmall, 1)]
    public void AFullStackGrowsByTheMinimumOrIsReplacedByAnotherKind(ChestType chest, int amount)
    {
        var kept = CreatureMetadata.Find("PirateGirl");
        // The stack of 1000 is meant to be full, so the 9 units from the server can't simply be
        // added.
        player.AddUnits(kept, 1000);
        var result = (ChestResultUnit)ChestOperation.ExtractResult(
            (JArray)JValue.FromJson("""[{"type":"unit","unit":{"id":"PirateGirl","count":9}}]""")!, false, chest)[0];
        result.Apply();
        // A normal chest swaps the creature for another kind. The two premium chests keep it but
        // reduce the 9 to their minimum, 2 or 1.
        Assert.Equal(chest != ChestType.Normal, result.creature == kept);
        // For a unit that is new to the player, the amount is left out of the comparison.
        Assert.Equal(amount, result.isNew ? amount : result.amount);
    }

    [Fact]
    public void APendingChestOperationIsReadFromItsOwnJson()
    {
        var order = new ChestOperation(
            5, ChestType.Normal, new GameCost(GameCurrency.Gold, 7), 1, -1, ChestNormal.GenerateChestResult(3));
        var json = order.ToJson();
        // Create picks the class from the JSON alone, so the cast also checks that the kind of
        // operation was saved. Writing the copy again shows any field lost on the way.
        var copy = (ChestOperation)ExchangeOperation.Create(json)!;
        Assert.Equal(json.ToJson(), copy.ToJson().ToJson());
        Assert.True(copy.Equals(order) && copy.IdentifiedByJson(json));
    }
}
