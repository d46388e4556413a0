/*
 * Checks the islands, on which a player wins battles in a fixed order and can begin a new cycle
 * after the last. Fight reports a battle through additionalContent of the document, and State asks
 * the server for the player's node, cycle and cooldown. Fight saves each report twice, so the
 * expected values hold only if a repeat changes nothing.
 */
using System.Text;

namespace Hexbanner.Server.Tests;

public sealed class IslandTests : ServerTest
{
    /// <summary>
    /// The raised counter marks the report as new, while the second Save sends it with the same
    /// counter. The text in val lists island, node and result first: a victory at node 2 of island
    /// 0 is "0,2,1,100,100" before its encoding.
    /// </summary>
    private static void Fight(TestPlayer player, int island, int node, bool won = true)
    {
        var record = player.Document.EnsureObject("additionalContent")!;
        record["counter"] = record.Int("counter") + 1;
        record["items"] = new JArray
        {
            new JObject { ["val"] = Convert.ToBase64String(Encoding.UTF8.GetBytes($"{island},{node},{(won ? 1 : 0)},100,100")) },
        };
        player.Save();
        // The client repeats its reports if it got no reply.
        player.Save();
    }

    private static JObject State(TestPlayer player, int island) => player.Ask("getAdditionalContent", ("type", island)).Object("data")!;

    [Fact]
    public void OnlyAVictoryInTheNextBattleAdvancesThePlayer()
    {
        var player = Join(level: 45);
        // Only the victory at node 1 counts: node 2 is lost and node 30 isn't next. Island 1 has
        // its own progress and stays at 0.
        Fight(player, 0, 1);
        Fight(player, 0, 2, won: false);
        Fight(player, 0, 30);
        Assert.Equal((1, 0), (State(player, 0).Int("node"), State(player, 1).Int("node")));
        Fight(player, 0, 2);
        Assert.Equal(2, State(player, 0).Int("node"));
        var entry = Assert.Single(player.Ask("getAdditionalContentTop").Array("ladder")!);
        Assert.Equal((true, 2, 0), (entry.Bool("isSelf"), entry.Int("battles"), entry.Int("type")));
        player.Ask("createClan", ("name", "Night Larks"), ("language", "en"));
        Assert.Equal("Night Larks", player.Ask("getAdditionalContentTop").Array("ladder")![0].String("clanName"));
    }

    [Fact]
    public void ANewCycleBeginsOnlyAfterTheLastBattle()
    {
        var player = Join(level: 45);
        // A refresh before the last battle has no effect.
        player.Ask("refreshAdditionalContent", ("type", 1));
        Assert.Equal(0, State(player, 1).Int("cycle"));
        foreach (var battle in Server.Catalogue.IslandBattles[1])
            Fight(player, 1, battle);
        var date = player.Status.String("sandCompleteDate");
        Assert.Equal(Server.Now.ToString("dd.MM.yyyy"), date);
        // The second refresh meets a cycle that has just begun, so the count must stay at 1.
        player.Ask("refreshAdditionalContent", ("type", 1));
        player.Ask("refreshAdditionalContent", ("type", 1));
        Assert.Equal((1, 0), (State(player, 1).Int("cycle"), State(player, 1).Int("node")));

        // The card of the ring tells its owner and everybody else when he won it.
        Clock.Skip(TimeSpan.FromDays(3));
        // A victory in the new cycle must not move the date of the completed one. No other island
        // was completed, so the other date is null.
        Fight(player, 1, Server.Catalogue.IslandBattles[1][0]);
        Assert.Equal((date, null), (player.Status.String("sandCompleteDate"), player.Status.String("volcanoCompleteDate")));
        player.Document["extraEquipped"] = JValue.FromJson("""[{"ring": "RingMaster"}]""");
        player.Save();
        Assert.Equal(date, Join().Ask("getProfile", ("id", player.Document.Int("userId"))).Array("equippedItems")![0].String("extraData"));
    }

    [Fact]
    public void ABattleStartsTheCooldownAndDiamondsEndIt()
    {
        var player = Join(level: 45);
        player.Buy(new JObject { ["type"] = 28, ["timestamp"] = 1, ["serverId"] = 0 });
        // Order 28 starts the cooldown and order 29 ends it. The lower bound of 1 makes the test
        // fail if no cooldown was started.
        Assert.InRange(State(player, 0).Double("cooldownTimer"), 1, 60);
        player.Buy(new JObject { ["type"] = 29, ["timestamp"] = 2, ["serverId"] = 0, ["cost"] = 1 });
        Assert.Equal(0, State(player, 0).Double("cooldownTimer"));
    }
}
