/*
 * Hosts a game server in memory and the devices that play on it. The constructor builds the clock,
 * the server and the two ways to it, one for requests and one for sockets; GetDevice then opens
 * devices on demand and hands both ways to them. Server time stands still until somebody calls
 * Advance on the clock.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>A server and its client devices, which are reused for all battles. Each battle creates new players.</summary>
internal sealed class LiveTable : IDisposable
{
    private readonly List<Device> devices = [];
    private readonly string settings;
    private readonly DirectServerClient door;

    public LiveTable()
    {
        clock = new();
        server = new GameServer(new Database(null), clock, seed: new byte[16]) { Log = errors.Add };
        settings = server.Secrets.MakeClientSettings("http://127.0.0.1/", null).ToJson();
        (door, sockets) = (new DirectServerClient(new RequestHandler(server)), new SimulatedSockets { server = server });
    }

    public GameServer server { get; }
    public SimulatedSockets sockets { get; }
    public TableClock clock { get; }

    /// <summary>Errors that the server has logged.</summary>
    public List<string> errors { get; } = [];

    public Device GetDevice(int place)
    {
        // A place is an index into the list, so gaps are filled: GetDevice(2) on a new table opens
        // devices 0, 1 and 2, and later calls return the same ones.
        while (devices.Count <= place)
        {
            var device = new Device($"device {devices.Count}");
            var folder = Directory.CreateDirectory(Path.Combine(App.saveFolder, $"device{devices.Count}")).FullName;
            // The device has its own copy of the game's types, so the static lambda captures
            // nothing, and only strings and delegates made of framework types are handed over.
            device.Run(
                static (given) => LiveGame.Open(given.Folder, given.Settings, given.Answer, given.Dial),
                (Folder: folder, Settings: settings, Answer: (Func<string, string, byte[], (int, string?, byte[])>)door.Answer,
                    Dial: (Func<Action<int, int, string?>, (Action<string>, Action<int>)>)sockets.Dial));
            devices.Add(device);
        }
        return devices[place];
    }

    public void Dispose() => server.Dispose();
}

/// <summary>The server's clock, which advances with the frames of the devices.</summary>
internal sealed class TableClock : TimeProvider
{
    private DateTimeOffset now = Clock.FrameStart;

    public override DateTimeOffset GetUtcNow() => now;

    public void Advance(float seconds) => now += TimeSpan.FromSeconds(seconds);
}
