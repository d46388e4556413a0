/*
 * Loses the save that carries a paid order, makes the server forget that order, and checks what
 * the player is left with. The tests record the player's state, queue network errors, buy, and
 * then delete rows of exchange_order, so that settling the order ends in a refusal. What was paid
 * must then come back, while an order that is still stored must be delivered.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Orders that were paid while the connection was lost, also after a restart.</summary>
public class OrderTests : OnlineTest
{
    /// <summary>
    /// The functions read player when they are invoked, so they may only run after Begin.
    /// </summary>
    private static readonly Dictionary<string, Func<System.Collections.IEnumerator>> openings = new()
    {
        ["duels"] = () => player.chestDuels.Consume(new ValueRef<bool>()),
        ["scroll_free"] = () => player.scrollFree.Consume(),
        ["scroll_normal"] = () => player.scrollNormal.Consume(),
        ["scroll_premium"] = () => player.scrollPremium.Consume(),
        ["premium"] = () => player.chestPremium.Consume(),
    };

    public static TheoryData<string> names => [.. openings.Keys];

    private static void BeRich()
    {
        player.level = 20;
        player.AddDiamonds(1000, "", "");
        player.AddGold(5000);
        player.chestDuels.ReadJson((JObject)JValue.FromJson("""{"medals": 20, "count": 2}""")!);
        // Saved before an error is queued, so that the save that fails is the one with the
        // purchase.
        player.Save(true);
        Save();
    }

    /// <summary>Everything that a chest can change, but for its timers.</summary>
    private static string Describe()
    {
        var chests = player.WriteJson().Object("chests")!;
        foreach (var (_, chest) in chests)
            (chest as JObject)?.Remove("time");
        return $"{player.gold} gold, {player.diamonds} diamonds, {chests.ToJson()}";
    }

    [Theory]
    [MemberData(nameof(names))]
    public void ARefusalReturnsWhatAnOrderHasChangedEvenAfterARestart(string chest)
    {
        Begin();
        BeRich();
        var before = Describe();
        network.Next("save", NetworkError.LoseRequest);
        Finish(openings[chest]());
        // Without this, the last comparison would also pass if the opening had changed nothing.
        Assert.NotEqual(before, Describe());
        Restart();
        // As after a backup of the database was restored.
        server!.Db.Run("delete from exchange_order");
        ExchangeOrder.Resume();
        Assert.Equal(Localization.GetMessage("ExchangeOrder.Refused"), WaitFor<AlertPopup>().message);
        Assert.Equal(before, Describe());
    }

    /// <summary>One is refused, and the other arrives although both are part of the same saves.</summary>
    [Fact]
    public void DifferentOrdersAreOnTheirWayAtOnceAndEachIsSettled()
    {
        Begin();
        BeRich();
        var before = player.diamonds;
        // The errors are used up in order: the chest's save never arrives, the lottery's save
        // arrives without a reply.
        network.Next("save", NetworkError.LoseRequest);
        network.Next("save", NetworkError.LoseReply);
        Finish(player.chestPremium.Consume());
        Finish(ExchangeOrder.Place(new CreatureLotteryOperation(
            ExchangeOperation.GetTimestamp(), new(GameCurrency.Diamonds, 50), "Unicorn")));
        // The chest costs 350 and the lottery 50, so 400 are gone while both orders are open.
        Assert.Equal((2, before - 400), (player._exchangeOperations.Count, player.diamonds));
        server!.Db.Run("delete from exchange_order where type = 16");
        Assert.True(HeadlessHost.RunUntil(() => player._exchangeOperations.Count == 0));
        // Only the refused lottery returns its 50, so 350 stay spent.
        Assert.Equal((before - 350, 1), (player.diamonds, player.chestPremium._chestsOpened));
        Assert.NotNull(EngineObject.FindObjectOfType<Shop2ChestResultPopup>());
    }
}
