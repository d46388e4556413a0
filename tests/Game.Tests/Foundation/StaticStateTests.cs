/*
 * Guards the isolation of the tests: it changes static settings of several classes, calls
 * World.Reset and expects the initial values back. State that is to be covered must be both
 * changed before the reset and checked after it.
 */
namespace Hexbanner.Tests;

public class StaticStateTests : GameTest
{
    /// <summary>Static state that one test leaves behind could break another one, depending on their order.</summary>
    [Fact]
    public void EveryNewWorldStartsWithoutTheStaticStateOfTheLast()
    {
        // The second round shows that a world which was itself made by a reset can be reset again.
        for (var world = 0; world < 2; world++)
        {
            GameConfig.Read(new JObject { ["minNameLength"] = 9, ["minClientVersion"] = "99.0", ["apiVersion"] = 99 });
            GameConfig.isConfigured = true;
            BattleResult.isConfigured = true;
            BattleResult.goldPlus = 500;
            Chat.skipChats = true;
            RemoteRequest.CachedHost = 2;
            World.Reset();
            Assert.Equal((false, 3, new Version(1, 5)), (GameConfig.isConfigured, GameConfig.minNameLength, GameConfig.serverMinClientVersion));
            Assert.Equal([0], GameConfig.serverApiVersions);
            Assert.Equal((false, 0), (BattleResult.isConfigured, BattleResult.gold));
            Assert.False(Chat.skipChats);
            Assert.Equal(0, RemoteRequest.CachedHost);
        }
    }
}
