using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Saves and orders between the real game and the real server, whatever happens on the way.</summary>
public class OnlineSavingTests : OnlineTest
{
    [Fact]
    public void ANewGameIsKnownToTheServerAndGoesOnAfterARestart()
    {
        Begin();
        Assert.Equal(player.cache.userId, player.userId.ToString());
        Assert.Equal(server!.Rules["vars"].Int("aiBattleMinRound"), player.cache.vars.aiBattleMinRound);
        player.AddGold(5);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        Restart();
        Assert.Equal(1005, player.gold);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(Fault.LoseRequest)]
    [InlineData(Fault.LoseReply)]
    [InlineData(Fault.Silence)]
    [InlineData(Fault.Twice)]
    [InlineData(Fault.Late)]
    public void AChestThatTheServerOpensIsPaidAndGivenOnce(Fault? fault)
    {
        Begin();
        player.AddGold(100);
        if (fault is { } planned)
            wire.Next("save", planned);
        var order = new ExchangeOrder<ChestOperation>(
            new(ExchangeOperation.GetTimestamp(), ChestType.Free, new(GameCurrency.Gold, 100), 0, -1, [new ChestResultGold(7)]),
            answer => new(answer));
        Finish(order.Send());
        Assert.True(order.isPaid);
        Restart();
        Save();
        Run(2);
        Assert.Equal(1007, player.gold);
        RestartServer();
        Restart();
        player.Save(true);
        Save();
        Assert.Equal(1007, player.gold);
    }

    [Fact]
    public void TheGameGoesOnWithoutTheServerAndCatchesUp()
    {
        Begin();
        StopServer();
        player.AddGold(5);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.Offline, Save().Status);
        Restart();
        RestartServer();
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        var request = Remote.Authenticate(null);
        Finish(request);
        Assert.Equal(1005, request.result.Object("data").Int("gold"));
    }
}
