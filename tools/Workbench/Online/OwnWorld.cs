using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>The game server of a tool, with its world in the save folder. It follows the clock of the game's frames.</summary>
internal sealed class OwnWorld : IDisposable
{
    private readonly WorldFolder folder;
    private GameServer server;
    private readonly Wire wire = new();
    private readonly LiveWire liveWire;
    private double lastTick;

    /// <summary>All requests of the game end here from now on.</summary>
    public OwnWorld()
    {
        folder = new WorldFolder(Path.Combine(App.saveFolder, "server"));
        server = Open();
        HttpTransport.Use(wire);
        liveWire = new LiveWire { server = server };
        WebSocketConnection.Use(url => new MemorySocket(url, liveWire.Dial));
        isReachable = true;
        GameServerConfig.Use(server.Secrets.MakeClientSettings("http://127.0.0.1/", null));
    }

    /// <summary>While it isn't, the game is offline.</summary>
    public bool isReachable
    {
        set => wire.handler = value ? new RequestHandler(server) : null;
    }

    /// <summary>Ends the server, and starts another one with its database.</summary>
    public void Restart()
    {
        server.Dispose();
        liveWire.server = server = Open();
        isReachable = true;
    }

    /// <summary>Lets the next request of this action fail.</summary>
    public void Disturb(string action, Fault fault) => wire.Next(action, fault);

    private GameServer Open()
    {
        var opened = folder.Open(Clock.provider);
        opened.Log = Log.Error;
        return opened;
    }

    public IEnumerable<string> answeredActions => wire.arrived;

    /// <summary>Their types. An order that was never paid for doesn't count.</summary>
    public List<int> confirmedOperations =>
        server.Db.All("select distinct type from exchange_order where answer is not null", row => row.GetInt32(0));

    /// <summary>To be called before every frame, or nobody can be met for a live battle.</summary>
    public void Step()
    {
        liveWire.Deliver();
        if (Time.unscaled - lastTick < 1)
            return;
        lastTick = Time.unscaled;
        server.Tick();
    }

    public void Dispose()
    {
        HttpTransport.Use(null);
        WebSocketConnection.Use(null);
        server.Dispose();
        folder.Dispose();
    }
}
