using System.Text;

namespace Hexbanner.Server.Tests;

public sealed class IslandTests : ServerTest
{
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
        player.Ask("refreshAdditionalContent", ("type", 1));
        Assert.Equal(0, State(player, 1).Int("cycle"));
        foreach (var battle in Server.Catalogue.IslandBattles[1])
            Fight(player, 1, battle);
        player.Ask("refreshAdditionalContent", ("type", 1));
        player.Ask("refreshAdditionalContent", ("type", 1));
        Assert.Equal((1, 0), (State(player, 1).Int("cycle"), State(player, 1).Int("node")));
    }

    [Fact]
    public void ABattleStartsTheCooldownAndDiamondsEndIt()
    {
        var player = Join(level: 45);
        player.Buy(new JObject { ["type"] = 28, ["timestamp"] = 1, ["serverId"] = 0 });
        Assert.InRange(State(player, 0).Double("cooldownTimer"), 1, 60);
        player.Buy(new JObject { ["type"] = 29, ["timestamp"] = 2, ["serverId"] = 0, ["cost"] = 1 });
        Assert.Equal(0, State(player, 0).Double("cooldownTimer"));
    }
}
