using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The real server for a test, with its world in memory. It follows the clock of the frames.</summary>
public sealed class MemoryServer : IDisposable
{
    private readonly Database database = new(null);
    private readonly List<string> errors = [];

    /// <summary>All requests of the game end here from now on.</summary>
    public MemoryServer()
    {
        Start();
        HttpTransport.Use(wire);
        GameServerConfig.Use(server!.Secrets.MakeClientSettings("http://127.0.0.1/", null));
    }

    public Wire wire { get; } = new();

    /// <summary>Null while it is down.</summary>
    public GameServer? server { get; private set; }

    /// <summary>With the same database, which is all that is left of the one before.</summary>
    public void Start()
    {
        server = new(database, Clock.provider, seed: new byte[16]) { Log = errors.Add, PasswordIterations = 1 };
        wire.handler = new(server);
    }

    /// <summary>From now on every request fails.</summary>
    public void Stop()
    {
        server = null;
        wire.handler = null;
    }

    public void Dispose()
    {
        database.Dispose();
        Assert.Empty(errors);
    }
}
