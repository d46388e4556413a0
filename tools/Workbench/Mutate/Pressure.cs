using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

using Task = System.Threading.Tasks.Task;

/// <summary>
/// Some households send as much as they can to a running server. A player of another one must not have to wait for it. macOS has no further
/// local addresses for them, so nothing is tried there.
/// </summary>
internal static class Pressure
{
    private const int Senders = 9, Households = 3;
    private const int SaveLetters = 30_000, PaymentLetters = 90_000, AtOnce = 20;

    private static readonly TimeSpan duration = TimeSpan.FromSeconds(8), patience = TimeSpan.FromSeconds(1);
    private static readonly IPAddress neighbour = IPAddress.Parse("127.0.0.2");

    /// <summary>What each sender repeats until the end.</summary>
    private static readonly Dictionary<string, Action<ServerHost, ServerBenchmarkPlayer, CancellationToken>> attacks = new()
    {
        ["saves"] = static (_, player, _) => player.Save().Wait(),
        ["payments"] = static (host, player, _) => Task.WaitAll(Enumerable.Range(0, AtOnce).Select(
            _ => player.Send(PaymentService.Path + host.Server.Secrets.PaysProject, ("sig", new string('x', PaymentLetters))))),
        ["messages of sockets"] = SendMessages,
    };

    /// <returns>For how long the other player has waited.</returns>
    public static IEnumerable<string> Play()
    {
        if (OperatingSystem.IsMacOS())
            yield break;
        foreach (var (name, attack) in attacks)
            if (Play(attack).GetAwaiter().GetResult() is var waited && waited > patience)
                yield return $"Somebody waits {waited.TotalSeconds:0.0} s while others send too many {name}.";
    }

    private static async Task<TimeSpan> Play(Action<ServerHost, ServerBenchmarkPlayer, CancellationToken> attack)
    {
        var folder = Directory.CreateTempSubdirectory("hexbanner-pressure-").FullName;
        try
        {
            await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
            var player = await ServerBenchmarkPlayer.Join(host, SaveLetters, neighbour);
            var senders = await Task.WhenAll(Enumerable.Range(0, Senders).Select(
                i => ServerBenchmarkPlayer.Join(host, SaveLetters, IPAddress.Parse($"127.0.1.{i % Households}"))));
            using var end = new CancellationTokenSource(duration);
            // Threads of their own, so that they don't take those of the server in this process.
            var threads = Array.ConvertAll(senders, sender => new Thread(() =>
            {
                while (!end.IsCancellationRequested)
                    attack(host, sender, end.Token);
            }));
            Array.ForEach(threads, thread => thread.Start());
            var longest = TimeSpan.Zero;
            while (!end.IsCancellationRequested)
            {
                var start = Stopwatch.GetTimestamp();
                await player.Save();
                longest = new[] { longest, Stopwatch.GetElapsedTime(start) }.Max();
                await Task.Delay(20);
            }
            Array.ForEach(threads, thread => thread.Join());
            return longest;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Sends short messages, until the server closes the socket.</summary>
    private static void SendMessages(ServerHost host, ServerBenchmarkPlayer player, CancellationToken end)
    {
        using var socket = new ClientWebSocket { Options = { Proxy = null } };
        var message = Encoding.UTF8.GetBytes("""{"c":"log"}""");
        try
        {
            socket.ConnectAsync(new Uri(host.Server.Live.Endpoint), end).Wait(end);
            while (socket.State == WebSocketState.Open)
                socket.SendAsync(message, WebSocketMessageType.Text, true, end).Wait(end);
        }
        catch (Exception error) when (error is AggregateException or OperationCanceledException)
        {
        }
    }
}
