using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>The game server of a tool, with its world in the save folder. It follows the clock of the game's frames.</summary>
internal sealed class OwnWorld : IDisposable
{
    private readonly WorldFolder folder;
    private readonly GameServer server;
    private readonly Wire wire = new();

    /// <summary>All requests of the game end here from now on.</summary>
    public OwnWorld()
    {
        folder = new WorldFolder(Path.Combine(App.saveFolder, "server"));
        server = folder.Open(Clock.provider);
        server.Log = Log.Error;
        HttpTransport.Use(wire);
        isReachable = true;
        GameServerConfig.Use(server.Secrets.MakeClientSettings("http://127.0.0.1/", null));
    }

    /// <summary>While it isn't, the game is offline.</summary>
    public bool isReachable
    {
        set => wire.handler = value ? new RequestHandler(server) : null;
    }

    public void Dispose()
    {
        HttpTransport.Use(null);
        server.Dispose();
        folder.Dispose();
    }
}
