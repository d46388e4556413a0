/*
 * Checks how parcels from the server are read, given to the player, logged, shown and reported
 * back. The constructor installs a server that returns the text in parcels for getParcels and
 * treats any other request as a save, which it accepts or fails according to savesArrive. Check
 * goes through the whole path of request, receipt and save, while the tests of single goods use
 * ParcelItem directly: CheckConsume first, then Consume, then Display. Purchases are followed
 * through the checker that ScanParcels returns for an order.
 */
namespace Hexbanner.Tests;

public class ParcelTests : SessionTest
{
    private string parcels = "[]";
    /// <summary>
    /// Switched off to see what the client does while a save can't be delivered.
    /// </summary>
    private bool savesArrive = true;
    /// <summary>
    /// Counts the getParcels requests, from which the interval test reads when the client asked.
    /// </summary>
    private int looks;

    public ParcelTests() => answer = (action, form, request) =>
    {
        if (action == "getParcels")
        {
            looks++;
            request.Answer(new JObject { ["result"] = new JObject { ["items"] = JValue.FromJson(parcels) } });
            return;
        }
        // Recorded before the outcome is decided, so failed saves are in the list too and
        // received[0] may be one of them.
        received.Add(form);
        if (savesArrive)
            request.Answer(new JObject { ["result"] = new JObject() });
        else
            request.Fail(new RemoteError("no_host"));
    };

    /// <summary>
    /// Serves the given JSON array and lets enough frames pass for the request, the receipt and the
    /// save that follows it.
    /// </summary>
    private void Check(string items, int frames = 40)
    {
        parcels = items;
        player.CheckParcels(false);
        Run(frames);
    }

    /// <summary>
    /// A parcel of 50 gold that belongs to a purchase. The text in more goes directly before the
    /// closing brace and must therefore begin with a comma.
    /// </summary>
    private static string Order(int id, string order, string more = "") =>
        $$$"""{"id":{{{id}}},"type":2,"amount":50,"source":"purchase","extra":{"orderId":"{{{order}}}","offerId":4}{{{more}}}}""";

    /// <summary>
    /// The same id twice in one list gives 50 once, and id 0 gives nothing. One unreadable extra
    /// item holds back the whole parcel, while a readable one is added: 50 + 7 = 57. Entries that
    /// aren't valid parcels are skipped without blocking the one after them.
    /// </summary>
    [Theory]
    [InlineData("""{"id":5,"type":2,"amount":50},{"id":5,"type":2,"amount":50}""", 50)]
    [InlineData("""{"id":0,"type":2,"amount":50}""", 0)]
    [InlineData("""{"id":5,"type":2,"amount":50,"extraItems":[{"type":17}]}""", 0)]
    [InlineData("""{"id":5,"type":2,"amount":50,"extraItems":[{"type":2,"amount":7}]}""", 57)]
    [InlineData("""{"id":"five","type":2,"amount":50},3,{"id":6,"type":2,"amount":50}""", 50)]
    public void AParcelIsReceivedCompletelyOrNotAtAllAndOnlyOnce(string items, int gold)
    {
        var before = player.gold;
        Check($"[{items}]");
        Assert.Equal(gold, player.gold - before);
        // The server still lists the parcel, as it would after a lost save. The gain must stay
        // what it was after the first check.
        Check($"[{items}]");
        Assert.Equal(gold, player.gold - before);
    }

    /// <summary>
    /// A null entry marks goods that pass the check but leave neither a log entry nor a result. The
    /// log holds resolved values: 50 percent of Pirate became 9 creatures, and two weeks of
    /// blessing became 2 * 7 * 86 400 = 1 209 600 seconds.
    /// </summary>
    [Theory]
    [InlineData("""{"type":1,"amount":9}""", """{"type":"Diamonds","amount":9}""")]
    [InlineData("""{"type":1,"amount":0}""", null)]
    [InlineData("""{"type":4,"itemId":"Pirate","amount":9}""", """{"type":"Creature","id":"Pirate","amount":9}""")]
    [InlineData("""{"type":5,"itemId":"Pirate","amount":50}""", """{"type":"CreaturePercent","id":"Pirate","amount":9,"amountPercent":50}""")]
    [InlineData("""{"type":7,"itemId":"WeaponDagger"}""", """{"type":"Item","id":"WeaponDagger","amount":1}""")]
    [InlineData("""{"type":8,"itemId":"iron","amount":3}""", """{"type":"ItemResources","id":"iron","amount":3}""")]
    [InlineData("""{"type":9,"itemId":"Ice.Shard","amount":3}""", """{"type":"Spell","id":"Ice.Shard","amount":3}""")]
    [InlineData("""{"type":10,"itemId":"WeaponDagger"}""", null)]
    [InlineData("""{"type":12,"itemId":"week","amount":2}""", """{"type":"Blessing","id":"week","level":0,"amount":2,"time":1209600.0}""")]
    [InlineData("""{"type":13,"itemId":"UndeadDeath"}""", """{"type":"Skin","id":"UndeadDeath","level":0,"amount":1}""")]
    public void EveryGoodIsLoggedAndShown(string good, string? entry)
    {
        var item = new ParcelItem(JValue.FromJson(good));
        Assert.True(item.CheckConsume());
        var log = new JObject();
        var results = new List<ParcelConsumedResult>();
        item.Consume(player, log, results);
        Assert.Equal(entry is null ? null : $"[{entry}]", log.Array("items")?.ToJson());
        Assert.Equal(entry is null ? 0 : 1, results.Count);
        if (entry is null)
            return;
        // The display is a coroutine that waits for the player. It must be finished one second
        // after the popup has been closed, or whatever is shown next would hang behind it.
        var isShown = player.hostBehaviour.StartCoroutine(results[0].Display(ParcelConsumedResultDisplayMode.Gift)!);
        RunSeconds(1);
        Assert.NotNull(EngineObject.FindObjectOfType<Popup>());
        EngineObject.FindObjectOfType<Popup>()!.Close();
        RunSeconds(1);
        Assert.True(isShown.isDone);
    }

    [Fact]
    public void ChestsWithContentsOfTheServerAreOpenedOneByOne()
    {
        // The single content list applies to each of the two chests, so there are two results and
        // 2 * 5 = 10 gold. The log sums the gold but keeps the contents of each chest apart.
        var item = new ParcelItem(JValue.FromJson(
            """{"type":3,"itemId":"legend","amount":2,"extra":{"chestResults":[{"type":"gold","gold":5}]}}"""));
        var log = new JObject();
        var results = new List<ParcelConsumedResult>();
        var gold = player.gold;
        Assert.True(item.CheckConsume());
        item.Consume(player, log, results);
        Assert.Equal((2, 10), (results.Count, player.gold - gold));
        const string opened = """[{"type":"gold","gold":5}]""";
        Assert.Equal($$"""{"gold":10,"items":[{"type":"Chest","results":[{{opened}},{{opened}}]}]}""", log.ToJson());
    }

    [Fact]
    public void TheFirstGoodOfAPurchaseTellsTheGoldEvenIfThatComesLater()
    {
        var pirate = new ParcelConsumedCreature(CreatureMetadata.Find("Pirate")!, 2);
        // The gold is second in the list, yet the popup opened for the creatures has to mention it
        // already.
        player.hostBehaviour.StartCoroutine(ParcelConsumedResult.ShowPurchase([pirate, new ParcelConsumedGold(345)]));
        RunSeconds(1);
        Assert.Contains("345", EngineObject.FindObjectOfType<RewardPopup>()!.text.text, StringComparison.Ordinal);
    }

    [Fact]
    public void ARandomChestWithManyRewardsIsShownInTwoRows()
    {
        List<ChestResult> rewards = [.. Enumerable.Repeat(new ChestResultGold(5), 7)];
        player.hostBehaviour.StartCoroutine(
            new ParcelConsumedChestRandom(new("Biggest", 7), rewards).Display(ParcelConsumedResultDisplayMode.Gift));
        RunSeconds(1);
        // The overview of the contents appears only after the first popup has been closed.
        EngineObject.FindObjectOfType<RewardPopup>()!.Close();
        RunSeconds(1);
        Assert.NotNull(EngineObject.FindObjectOfType<Shop2ChestResultPopupExtra>());
    }

    /// <summary>
    /// The check has to fail before anything is given, since Consume has no way to refuse half of a
    /// parcel's goods. One bad entry spoils a chest, even after a good one, and gold written as
    /// text is not read as a number. Amounts of 2 000 000 000 still fit into an int but are
    /// refused, even for chests whose content list is empty.
    /// </summary>
    [Theory]
    [InlineData("""{"type":3,"itemId":"legend"}""")]
    [InlineData("""{"type":4,"itemId":"Nobody"}""")]
    [InlineData("""{"type":7,"itemId":""}""")]
    [InlineData("""{"type":12,"itemId":"year"}""")]
    [InlineData("""{"type":17,"itemId":"x"}""")]
    [InlineData("""{"type":99,"itemId":"x"}""")]
    [InlineData("""{"type":3,"itemId":"legend","extra":{"chestResults":[{"type":"gold","gold":5},{"type":"unit","unit":{"id":"Nobody"}}]}}""")]
    [InlineData("""{"type":3,"itemId":"legend","extra":{"chestResults":[{"type":"gold","gold":"5"}]}}""")]
    [InlineData("""{"type":15,"itemId":"Tiny","extra":{"chestResults":[{"type":"unit","unit":{"id":"Archer","count":2000000000}}]}}""")]
    [InlineData("""{"type":3,"itemId":"legend","amount":2000000000,"extra":{"chestResults":[]}}""")]
    [InlineData("""{"type":2,"amount":2000000000}""")]
    [InlineData("""{"type":12,"itemId":"month","amount":2000000000}""")]
    public void GoodsThatTheClientCannotReadAreNotReceived(string good) =>
        Assert.False(new ParcelItem(JValue.FromJson(good)).CheckConsume());

    [Fact]
    public void TheParcelOfAPurchaseIsRequestedAtGrowingIntervals()
    {
        var checker = player.ScanParcels("a")!;
        // Asking again for the same order returns the running checker, so the intervals don't
        // start over.
        Assert.Same(checker, player.ScanParcels("a"));
        var times = new List<int>();
        // One pass is one second: ping, note whether a request went out, then advance the game's
        // time.
        for (var second = 0; second < 1000; second++)
        {
            var before = looks;
            player.PingParcels();
            if (looks > before)
                times.Add(second);
            player.Step(1, false);
        }
        // The gaps grow from 5 seconds to 10 after 20, to 30 after a minute, to 60 after two
        // minutes and to 300 after five.
        Assert.Equal([0, 5, 10, 15, 20, 30, 40, 50, 60, 90, 120, 180, 240, 300, 600, 900], times);
    }

    [Fact]
    public void APurchaseIsSavedBeforeItsGoodsAreShown()
    {
        savesArrive = false;
        var checker = player.ScanParcels("a")!;
        Check($"[{Order(7, "a")}]");
        // The goods are already with the player, but as long as the save fails the order is
        // NotSaved and no popup may announce them.
        Assert.Equal((ParcelOrderStatus.NotSaved, 1), (checker.status, checker.results!.Count));
        Assert.Null(EngineObject.FindObjectOfType<Popup>());
        savesArrive = true;
        // The same parcel arrives again. Its id is known by now, so this round serves to get the
        // save through.
        Check($"[{Order(7, "a")}]");
        Assert.Equal(ParcelOrderStatus.Saved, checker.status);
        // The first save, the one that failed, already carried the log of the purchase; the last
        // one reports the parcel's id to the server.
        Assert.Contains("\"orderId\":\"a\",\"offerId\":4", received[0].String("log"), StringComparison.Ordinal);
        Assert.Equal("[7]", received[^1].Array("consumedParcels")!.ToJson());
        // With the order saved, no further look for parcels is scheduled.
        Assert.Null(player._parcelCheckTime);
    }

    [Fact]
    public void APurchaseWithUnreadableGoodsIsNotReportedAsDelivered()
    {
        var checker = player.ScanParcels("a")!;
        // The gold alone would be readable, but the extra item isn't, so the parcel is not
        // consumed and the client goes on looking for it.
        Check($$"""[{{Order(7, "a", ""","extraItems":[{"type":17}]""")}}]""");
        Assert.Equal((ParcelOrderStatus.NotSaved, 0), (checker.status, player._parcelsConsumed.Count));
        Assert.NotNull(player._parcelCheckTime);
    }

    [Fact]
    public void AParcelThatArrivesAfterASignOutIsIgnored()
    {
        PendingCall? waiting = null;
        // Keeps the request open, so that the answer can be given after the session has changed.
        answer = (_, _, request) => waiting = request;
        player.CheckParcels(false);
        Remote.SetRemoteSession("another");
        var before = player.gold;
        waiting!.Answer(
            new JObject { ["result"] = new JObject { ["items"] = JValue.FromJson("""[{"id":5,"type":2,"amount":50}]""") } });
        Run(5);
        Assert.Equal(before, player.gold);
    }

    [Fact]
    public void ReceivedParcelsAreReportedUntilASaveSucceeds()
    {
        // The dump hands out a marker with the ids it reports. Parcel 4 is received after the
        // first marker was taken, so clearing with that one must keep both ids; only the second
        // covers them.
        player.ConsumeParcel(new Parcel(JValue.FromJson("""{"id":9}""")), []);
        player.ConsumedParcelsDump(out var first);
        player.ConsumeParcel(new Parcel(JValue.FromJson("""{"id":4}""")), []);
        Assert.Equal("[9,4]", player.ConsumedParcelsDump(out var second)!.ToJson());
        player.ConsumedParcelsDumpClear(first);
        Assert.Equal([9, 4], player._parcelsConsumedDump);
        player.ConsumedParcelsDumpClear(second);
        Assert.Null(player.ConsumedParcelsDump(out _));
        // Of the recovered ids only 9 is reported again. The ids 0 and 7 are not among those
        // consumed here and are dropped.
        player.ConsumedParcelsRecover(JValue.FromJson("[0,7,9]"));
        Assert.Equal([9], player._parcelsConsumedDump);
        Assert.Equal([4, 9], player._parcelsConsumed);
    }
}
