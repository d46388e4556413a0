using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The real server with an in-memory database. It uses the simulated clock of the game.</summary>
public sealed class MemoryServer : IDisposable
{
    private Database database = new(null);
    private readonly List<string> errors = [];

    /// <summary>Redirects all requests of the game to this server.</summary>
    public MemoryServer()
    {
        Start();
        HttpTransport.Use(network);
        GameServerConfig.Use(server!.Secrets.MakeClientSettings("http://127.0.0.1/", null));
    }

    public SimulatedNetwork network { get; } = new();

    /// <summary>Null while the server is stopped.</summary>
    public GameServer? server { get; private set; }

    /// <summary>Starts a new server with the same database.</summary>
    public void Start()
    {
        server = new(database, Clock.provider, seed: new byte[16]) { Log = errors.Add, PasswordIterations = 1 };
        network.handler = new(server);
    }

    /// <summary>Stops the server, so that every request fails.</summary>
    public void Stop()
    {
        server = null;
        network.handler = null;
    }

    /// <summary>Copies the database, as the server does at its end.</summary>
    public Database BackUp()
    {
        var copy = new Database(null);
        database.CopyTo(copy);
        return copy;
    }

    /// <summary>Starts a new server with a backup, as after damage of its database.</summary>
    public void Restore(Database backup)
    {
        PutBack(backup);
        server!.MarkRestored();
    }

    /// <summary>Starts a new server with a copy of its folder. It can't know that this is older.</summary>
    public void PutBack(Database copy)
    {
        Stop();
        database.Dispose();
        database = copy;
        Start();
    }

    public void Dispose()
    {
        database.Dispose();
        Assert.Empty(errors);
    }
}
