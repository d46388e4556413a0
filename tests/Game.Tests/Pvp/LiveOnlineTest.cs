using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>A base for tests of live battles with the real server.</summary>
public abstract class LiveOnlineTest : OnlineTest
{
    protected readonly SimulatedSockets live;
    private double lastTick;

    protected LiveOnlineTest()
    {
        live = new SimulatedSockets { server = server };
        WebSocketConnection.Use(url => new MemorySocket(url, live.Dial));
        GameConfig.isConfigured = true;
    }

    public override void Dispose()
    {
        WebSocketConnection.Use(null);
        GameConfig.isConfigured = false;
        base.Dispose();
    }

    /// <summary>Runs frames, the network and the server's ticks until the condition is true.</summary>
    protected void Until(Func<bool> condition) => Assert.True(HeadlessHost.RunUntil(() =>
    {
        live.Deliver();
        if (Time.unscaled - lastTick >= 1)
        {
            lastTick = Time.unscaled;
            server?.Tick();
        }
        return condition();
    }, 12000));

    protected T Shown<T>() where T : Popup
    {
        Until(() => EngineObject.FindObjectOfType<T>() is { isAppeared: true });
        return EngineObject.FindObjectOfType<T>()!;
    }

    /// <summary>A new game at level 10, with a squad for duels.</summary>
    protected void BeginWithArmy()
    {
        Begin();
        player.level = 10;
        foreach (var kind in (string[])["Footman", "Archer", "Peasant", "Healer", "Monk"])
            player.AddUnits(CreatureMetadata.Find(kind), 60);
    }
}
