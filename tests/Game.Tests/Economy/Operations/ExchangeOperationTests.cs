/*
 * Checks that an exchange operation is paid once and delivered once, whatever happens to the saves
 * and answers in between. Purchase is a small operation whose Apply spends gold, whose Rollback
 * returns it and whose Consume adds diamonds once the server confirms it. Buy gives one to the
 * player and connects a Handler to the save status, which records each outcome in its heard list.
 * The tests then choose the server's answers, save, and in some cases restart the session to see
 * what has survived.
 */
namespace Hexbanner.Tests;

public class ExchangeOperationTests : SessionTest
{
    /// <summary>Pays gold, and gets diamonds for it.</summary>
    [OperationType(100)]
    private sealed class Purchase(long timestamp, int cost) : ExchangeOperation
    {
        /// <summary>
        /// Reads the same names that ToJson writes; if they differed, a purchase would change when
        /// it is saved and restored.
        /// </summary>
        public Purchase(JObject json) : this(json.Long("timestamp"), json.Int("cost")) { }

        public override bool Apply() => player.SpendGold(cost);
        public override void Rollback() => player.ReturnCost(new GameCost(GameCurrency.Gold, cost));
        public override JObject ToJson() => new() { ["type"] = type, ["timestamp"] = timestamp, ["cost"] = cost };
        /// <summary>
        /// Nothing is left to read, since the constructor has already taken both fields.
        /// </summary>
        public override void FromJson(JObject json) { }
        public override bool IdentifiedByJson(JObject? json) => json.Int("type") == type && json.Long("timestamp") == timestamp;

        public override bool Consume(JObject json)
        {
            // False means not delivered yet: the operation stays open, and a later answer can
            // still bring the diamonds.
            if (json.Bool("later"))
                return false;
            player.AddDiamonds(json.Int("diamonds"), "Test", "");
            return true;
        }

        /// <summary>
        /// Only the timestamp counts, not the cost, so Purchase(7, 0) equals the purchase that cost
        /// 100.
        /// </summary>
        public override bool Equals(object? obj) => obj is Purchase other && other.GetHashCode() == GetHashCode();
        public override int GetHashCode() => timestamp.GetHashCode();
    }

    private sealed class Handler(ExchangeOperation operation) : ExchangeOperationSaveHandler(operation)
    {
        public readonly List<string> heard = [];
        /// <summary>
        /// An answer that could not be read carries no error of its own, hence the substitute word.
        /// </summary>
        protected override void OnRequestFailure(RemoteRequestSecure request) => heard.Add(request.error?.code ?? "unreadable");
        protected override void OnOperationFailure(RemoteRequestSecure request, string? code, JObject? extra) =>
            heard.Add("refused " + code);

        /// <summary>
        /// Records whether the player still holds the operation when the success is announced; the
        /// tests expect True.
        /// </summary>
        protected override void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) =>
            heard.Add($"confirmed {player.FindExchangeOperationByJson(operationJson) is not null}");
    }

    public ExchangeOperationTests() => ExchangeOperation.AddFrom(typeof(Purchase).Assembly);

    private static Handler Buy(long timestamp, int cost = 100)
    {
        var purchase = new Purchase(timestamp, cost);
        Assert.True(player.AddExchangeOperation(purchase));
        var handler = new Handler(purchase);
        SaveManager.OnStatusChanged += handler.StatusChangedHandler;
        return handler;
    }

    [Fact]
    public void AnOperationIsPaidAndDeliveredOnceDespiteFailedSavesAndARestart()
    {
        var handler = Buy(7);
        // The first is refused because timestamp 7 is already taken, the second because 5000 is
        // more than the 900 gold left. Neither may change the gold.
        Assert.False(player.AddExchangeOperation(new Purchase(7, 100)));
        Assert.False(player.AddExchangeOperation(new Purchase(8, 5000)));
        Save();
        Assert.Equal(["no_host"], handler.heard);
        Restart();
        Assert.Equal((900, 50), (player.gold, player.diamonds));

        // The restart has restored the operation from the save, so a new handler has to be
        // connected to the restored one.
        handler = new Handler(player.FindExchangeOperation(new Purchase(7, 0))!);
        SaveManager.OnStatusChanged += handler.StatusChangedHandler;
        Accept("""{"exchangeOperations": [{"type": 100, "timestamp": 7, "later": true}]}""");
        Save();
        Assert.Equal((900, 50), (player.gold, player.diamonds));
        // The answer that brings it comes twice, the game ends before anybody saves again, and the server says it once more. Another part of
        // the answer has a wrong type.
        Accept("""
            {"exchangeOperations": [{"type": 100, "timestamp": 7, "diamonds": 5}, {"type": 100, "timestamp": 7, "diamonds": 5}, {"type": 3}],
            "battlepass": {"hasReward": "x"}}
            """);
        Save();
        // Diamonds go from 50 to 55 and not to 60, although the answer contained the operation
        // twice.
        Assert.Equal((900, 55, true), (player.gold, player.diamonds, player.shouldSave));
        Restart();
        Assert.Equal((900, 55), (player.gold, player.diamonds));
        Save();
        Assert.Equal((900, 55), (player.gold, player.diamonds));
        // The "later" answer and the repeated ones add nothing, so one confirmation is heard in
        // all.
        Assert.Equal(["confirmed True"], handler.heard);
    }

    [Theory]
    [InlineData(7, 900)]
    [InlineData(8, 1000)]
    public void ThePlayerPaysOnlyForWhatHeHasOrdered(long reserved, int gold)
    {
        answer = (action, _, request) =>
        {
            // With 8 the server reserves a different purchase from the ordered 7, so nothing is
            // paid and the gold stays at 1000.
            if (action == "reserveExchangeOperation")
                request.Answer(new JObject { ["result"] = new JObject { ["exchangeOperation"] = new Purchase(reserved, 100).ToJson() } });
        };
        var order = ExchangeOrder.Place(new Purchase(7, 100), loadingKey: null);
        Assert.True(HeadlessHost.RunUntil(() => order.isPaid || order.isDone, 100));
        Assert.Equal(gold, player.gold);
    }

    [Fact]
    public void AnOperationThatWasPaidDuringASaveIsConfirmedByTheNextOne()
    {
        PendingCall? running = null;
        // Holds the first save open, so that the purchase is made while it is running. Its empty
        // answer must not confirm or fail the purchase; only the next save does.
        answer = (_, _, request) => running = request;
        player.Save(true);
        SaveManager.Save(player, false);
        Assert.True(HeadlessHost.RunUntil(() => running is not null, 100));
        var handler = Buy(7);
        Accept("""{"exchangeOperations": [{"type": 100, "timestamp": 7, "diamonds": 5}]}""");
        running!.Answer(new JObject { ["result"] = new JObject() });
        Save();
        Assert.Equal(["confirmed True"], handler.heard);
    }

    [Fact]
    public void ARefusedOperationIsRolledBack()
    {
        var refused = Buy(7);
        var other = Buy(8, 200);
        answer = (_, _, request) => request.Answer((JObject)JValue.FromJson(
            """{"error": {"code": "exchange_failed", "extra": {"failedOperations": [{"type": 100, "timestamp": 7, "code": "sold_out"}]}}}""")!);
        Assert.Equal(SaveManagerSaveResultStatus.RemoteError, Save().Status);
        // Both purchases leave 700 of 1000 gold, and the refused one returns its 100. The other
        // stays open, its handler hears nothing, and it is the one operation left after the
        // restart.
        Assert.Equal((800, true), (player.gold, player._grabbedImportant));
        Assert.Equal(["refused sold_out"], refused.heard);
        Assert.Empty(other.heard);
        Restart();
        Assert.Equal((800, 1), (player.gold, player._exchangeOperations.Count));
    }

    [Fact]
    public void AnUnreadableResultOfAnOperationIsReportedAsAFailureAndCorrectedByTheNextSave()
    {
        var handler = Buy(7);
        // The timestamp is an object, so the entry can't be matched to the purchase. The save
        // succeeds all the same, and the gold stays spent until the next answer delivers.
        Accept("""{"exchangeOperations": [{"type": 100, "timestamp": {}, "diamonds": 5}]}""");
        Assert.True(Save().IsSuccessful);
        Assert.Equal(["unreadable"], handler.heard);
        Accept("""{"exchangeOperations": [{"type": 100, "timestamp": 7, "diamonds": 5}]}""");
        Save();
        Assert.Equal((900, 55), (player.gold, player.diamonds));
    }

    /// <summary>
    /// Only entries of the registered type 100 are kept, two in the first row. The list may also be
    /// wrapped in an object under the same name.
    /// </summary>
    [Theory]
    [InlineData("""[{"type": 0}, {"type": 100, "timestamp": 1}, {"type": 30}, {}, null, 7, {"type": 100, "timestamp": 2}]""", 2)]
    [InlineData("""{"exchangeOperations": [{"type": 100}]}""", 1)]
    [InlineData("""{"exchangeOperations": 5}""", 0)]
    [InlineData("5", 0)]
    public void UnknownOperationsInASaveAreLeftOut(string stored, int count)
    {
        player.ReadExchangeOperations(new JObject { ["exchangeOperations"] = JValue.FromJson(stored) });
        Assert.Equal(count, player._exchangeOperations.Count);
        // Reading stored operations must not charge for them again.
        Assert.Equal(1000, player.gold);
    }
}
