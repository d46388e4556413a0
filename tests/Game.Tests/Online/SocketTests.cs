/*
 * Runs a real server on the loopback address and connects the game's WebSocket client to it, once
 * over plain and once over encrypted transport. Each socket opens, registers with a ticket, and
 * then both join one duel and pass messages. The helpers Next and Hear poll a socket's event
 * queue, so every step waits for its answer before the next one begins.
 */
using Hexbanner.Server;

namespace Hexbanner.Tests;

using Task = System.Threading.Tasks.Task;

/// <summary>Real sockets: what only the game's own client and the real web server can get wrong.</summary>
public class SocketTests : GameTest
{
    /// <summary>
    /// Polls up to 3000 times with a 5 ms delay, so it gives up after 15 seconds at the earliest.
    /// Events of other types are taken from the queue and dropped while it searches, so wait for
    /// events in the order in which they arrive.
    /// </summary>
    private static async Task<WebSocketEvent> Next(WebSocketConnection socket, WebSocketEventType type)
    {
        for (var i = 0; i < 3000; i++)
        {
            while (socket.GetEvent(out var happened))
                if (happened.type == type)
                    return happened;
            await Task.Delay(5);
        }
        throw new TimeoutException($"There is no {type}.");
    }

    private static async Task<string?> Hear(WebSocketConnection socket) =>
        (await Next(socket, WebSocketEventType.Message)).jsonValue.String("c");

    [Theory]
    [InlineData("http://127.0.0.1:0/")]
    [InlineData("https://127.0.0.1:0/")]
    public async Task TwoGamesMeetAtTheServerUntilItEnds(string address)
    {
        // Port 0 lets the system choose a free port, so the clients must take their address from
        // the running host.
        var host = await ServerHost.Start(Path.Combine(App.saveFolder, "server"), address);
        GameServerConfig.Use(host.ClientSettings);
        var live = host.Server.Live;
        using var first = WebSocketConnection.Make(live.Endpoint).Connect();
        using var second = WebSocketConnection.Make(live.Endpoint).Connect();
        foreach (var socket in new[] { first, second })
        {
            await Next(socket, WebSocketEventType.Open);
            // The account number comes from the sockets already waiting: 1, then 2. Waiting for
            // "registered" at the end of each round keeps the second socket from taking the first
            // account again.
            var ticket = live.Admit(Account.Find(host.Server, 1 + live.Waiting.Count)!, new JObject { ["id"] = 1 });
            socket.Send(new JObject { ["c"] = "register", ["token"] = ticket }, NetworkConnection.MainQueue);
            Assert.Equal("registered", await Hear(socket));
        }
        host.Server.Run("A match", () => live.Begin(Match.Duel(host.Server), [.. live.Waiting]));
        Assert.Equal("session session", $"{await Hear(first)} {await Hear(second)}");
        for (var i = 0; i < 50; i++)
            first.Send(new JObject { [$"{i}"] = new JObject { ["c"] = "ad", ["t"] = i } }, NetworkConnection.MainQueue);
        // The messages must arrive in the order they were sent, and without their numbered
        // wrapper.
        for (var i = 0; i < 50; i++)
            Assert.Equal(i, (await Next(second, WebSocketEventType.Message)).jsonValue.Int("t"));

        // Three ways to end: the client's own code 4001, 1001 when the server shuts down, and 1006
        // when no server answers.
        first.Disconnect(4001, "Surrender");
        Assert.Equal(4001, (await Next(first, WebSocketEventType.Close)).intValue);
        await host.DisposeAsync();
        Assert.Equal(1001, (await Next(second, WebSocketEventType.Close)).intValue);
        using var late = WebSocketConnection.Make(live.Endpoint).Connect();
        Assert.Equal(1006, (await Next(late, WebSocketEventType.Close)).intValue);
    }

    [Fact]
    public async Task AForeignCertificateIsRefused()
    {
        await using var host = await ServerHost.Start(Path.Combine(App.saveFolder, "server"), "https://127.0.0.1:0/");
        // The certificate entry is replaced in a new object filled from the host's settings, and
        // the refused connection ends with 1006.
        var forged = new JObject().AppendExtra(host.ClientSettings)!;
        forged["serverCertificate"] = new string('0', 64);
        GameServerConfig.Use(forged);
        using var socket = WebSocketConnection.Make(host.Server.Live.Endpoint).Connect();
        Assert.Equal(1006, (await Next(socket, WebSocketEventType.Close)).intValue);
    }
}
