using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// The game server of a tool, in the same process, with its database in the save folder. It uses the clock of the game.
/// </summary>
internal sealed class InProcessServer : IDisposable
{
    private readonly string path = Path.Combine(App.saveFolder, "server");
    private readonly DataFolder folder;
    private GameServer server;
    private readonly SimulatedNetwork network = new();
    private readonly SimulatedSockets liveWire;
    private double lastTick;

    /// <summary>Redirects all requests of the game to this server.</summary>
    public InProcessServer()
    {
        folder = new DataFolder(path);
        server = Open();
        HttpTransport.Use(network);
        liveWire = new SimulatedSockets { server = server };
        WebSocketConnection.Use(url => new MemorySocket(url, liveWire.Dial));
        isReachable = true;
        GameServerConfig.Use(server.Secrets.MakeClientSettings("http://127.0.0.1/", null));
    }

    /// <summary>While false, the game is offline.</summary>
    public bool isReachable
    {
        set
        {
            network.handler = value ? new RequestHandler(server) : null;
            if (!value)
            {
                liveWire.Cut();
                liveWire.Deliver();
            }
            liveWire.server = value ? server : null;
        }
    }

    public Database database => server.Db;

    /// <summary>Called with each action that the server has answered, before the game hears of it.</summary>
    public Action<string>? whenAnswered { get => network.whenAnswered; set => network.whenAnswered = value; }

    /// <summary>Ends the server, and starts another one with its database.</summary>
    /// <param name="isKilled">The server gets no chance to close the database.</param>
    /// <param name="clockError">How far the clock of the next server is ahead of the game's.</param>
    public void Restart(bool isKilled = false, TimeSpan clockError = default)
    {
        isReachable = false;
        if (isKilled)
            KilledServer.Kill(server, path);
        else
            server.Dispose();
        server = Open(clockError);
        isReachable = true;
    }

    /// <summary>Runs something on the server, in a transaction.</summary>
    public void Run(Action<GameServer> inside) => server.Run(inside.Method.Name, () => inside(server));

    /// <summary>Sends goods to the player, as a parcel.</summary>
    /// <param name="goods">The keys of the parcel besides its number.</param>
    public void Send(long account, JObject goods) => Run(server =>
    {
        var receiver = Account.Find(server, account)!;
        Parcels.Send(new Call(server, new Form(), receiver, ""), receiver, goods);
    });

    /// <summary>Simulates a network error for the next request of this action.</summary>
    public void Disturb(string action, NetworkError fault) => network.Next(action, fault);

    private GameServer Open(TimeSpan clockError = default)
    {
        var opened = folder.Open(new ShiftedClock(clockError));
        opened.Log = Log.Error;
        return opened;
    }

    public IEnumerable<string> answeredActions => network.arrived;

    /// <summary>The types of all operations that were confirmed at least once.</summary>
    public List<int> confirmedOperations =>
        server.Db.All("select distinct type from exchange_order where answer is not null", row => row.GetInt32(0));

    /// <summary>Call it before every frame. It delivers the messages of live battles and runs the server's clock.</summary>
    public void Step()
    {
        liveWire.Deliver();
        // The game's time begins anew when it is started again.
        if (Math.Abs(Time.unscaled - lastTick) < 1)
            return;
        lastTick = Time.unscaled;
        server.Tick();
    }

    private sealed class ShiftedClock(TimeSpan error) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => Clock.provider.GetUtcNow() + error;
    }

    public void Dispose()
    {
        HttpTransport.Use(null);
        WebSocketConnection.Use(null);
        server.Dispose();
        folder.Dispose();
    }
}
