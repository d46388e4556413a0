using System.Diagnostics;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

using Task = System.Threading.Tasks.Task;

/// <summary>Measures the server over real sockets, with its database on disk.</summary>
internal static class ServerBenchmarks
{
    private const int Players = 50;
    private const int Requests = 400;
    private const int SaveLetters = 30_000;

    [Benchmark("server")]
    private static IEnumerable<Measured> Measure() => Run().GetAwaiter().GetResult();

    private static async Task<List<Measured>> Run()
    {
        var folder = Directory.CreateTempSubdirectory("hexbanner-bench-").FullName;
        try
        {
            await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
            var player = await ServerBenchmarkPlayer.Join(host, SaveLetters);
            var status = await Median(player.GetStatus);
            var save = await Median(player.Save);
            var (decider, listener) = await LiveBenchmarkSeat.Meet(host);
            var command = await Median(async () =>
            {
                await decider.Decide();
                await listener.Hear("ad");
            });
            decider.Dispose();
            listener.Dispose();
            return
            [
                new("reply with the status of an account", status, "ms", 1, 5),
                new("save of 30 KB to the server", save, "ms", 5, 16),
                new("decision from one live player to another", command, "ms", 1, 5),
                new($"saves of {Players} players at once", await CountSaves(host), "a second", 400, 100),
            ];
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<double> Median(Func<Task> request)
    {
        var times = new double[Requests];
        for (var i = 0; i < Requests; i++)
        {
            var start = Stopwatch.GetTimestamp();
            await request();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[Requests / 2];
    }

    private static async Task<double> CountSaves(ServerHost host)
    {
        const int savesOfOne = 20;
        var players = await Task.WhenAll(Enumerable.Range(0, Players).Select(_ => ServerBenchmarkPlayer.Join(host, SaveLetters)));
        var start = Stopwatch.GetTimestamp();
        await Task.WhenAll(players.Select(async player =>
        {
            for (var i = 0; i < savesOfOne; i++)
                await player.Save();
        }));
        return Players * savesOfOne / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
