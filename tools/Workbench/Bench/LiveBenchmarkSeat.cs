using System.Net.WebSockets;
using System.Text;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

using Task = System.Threading.Tasks.Task;

/// <summary>A minimal client in a live battle that only exchanges messages.</summary>
internal sealed class LiveBenchmarkSeat : IDisposable
{
    private readonly ClientWebSocket socket = new() { Options = { Proxy = null } };
    private readonly byte[] buffer = new byte[1 << 16];
    private int sent;

    /// <summary>Connects two players and matches them with each other.</summary>
    public static async Task<(LiveBenchmarkSeat, LiveBenchmarkSeat)> Meet(ServerHost host)
    {
        var (first, second) = (new LiveBenchmarkSeat(), new LiveBenchmarkSeat());
        var live = host.Server.Live;
        foreach (var seat in new[] { first, second })
        {
            await seat.socket.ConnectAsync(new Uri(live.Endpoint), CancellationToken.None);
            var ticket = live.Admit(Account.Find(host.Server, 1 + live.Waiting.Count)!, new JObject());
            await seat.Say(new JObject { ["c"] = "register", ["token"] = ticket });
            await seat.Hear("registered");
        }
        host.Server.Run("A match", () => live.Begin(Match.Duel(host.Server), [.. live.Waiting]));
        return (first, second);
    }

    public Task Decide() => Say(new JObject { [$"{sent++}"] = new JObject { ["c"] = "ad", ["t"] = 4 } });

    /// <summary>Waits for a command, and confirms it if need be.</summary>
    public async Task Hear(string command)
    {
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer, CancellationToken.None);
            var message = JValue.FromJson(Encoding.UTF8.GetString(buffer, 0, part.Count));
            if (message.String("c") != command)
                continue;
            if (command == "ad")
                await Say(new JObject { ["c"] = "delivered", ["id"] = message.Int("id"), ["p"] = message.Int("p") });
            return;
        }
    }

    public void Dispose() => socket.Dispose();

    private Task Say(JObject message) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(message.ToJson()), WebSocketMessageType.Text, true, CancellationToken.None);
}
