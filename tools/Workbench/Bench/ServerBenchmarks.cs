/*
 * Runs a ServerHost and its clients in the ask-server command, and turns the four numbers it
 * prints into results. The inner Run returns them in the order status, save, decision, many saves;
 * Measure picks them by index, so both must change together. The first three are medians of
 * requests made one after another, the last is an average under load.
 */
using System.Diagnostics;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

using Task = System.Threading.Tasks.Task;

/// <summary>Measures the server over real sockets, with its database on disk.</summary>
internal static class ServerBenchmarks
{
    private const int Players = 50;
    private const int Requests = 400;

    /// <summary>Whoever sends more at once is removed from a live battle.</summary>
    private const int Decisions = 90;

    private const int SaveLetters = 30_000;

    [Benchmark("server")]
    private static IEnumerable<Measured> Measure()
    {
        var seconds = OwnProcess.ReadSeconds("ask-server");
        yield return new Measured("reply with the status of an account", seconds[0] * 1000, "ms", 1, 5);
        yield return new Measured("save of 30 KB to the server", seconds[1] * 1000, "ms", 5, 16);
        yield return new Measured("decision from one live player to another", seconds[2] * 1000, "ms", 1, 5);
        yield return new Measured($"saves of {Players} players at once", 1 / seconds[3], "a second", 400, 100);
    }

    [Command("ask-server", "", "used by bench: prints the seconds for a status, a save, a message between live players, and one of many saves")]
    private static int Run(Arguments arguments)
    {
        // Seven decimals, since a reply may take less than a millisecond.
        foreach (var seconds in Run().GetAwaiter().GetResult())
            Console.WriteLine($"{seconds:0.0000000}");
        return 0;
    }

    private static async Task<double[]> Run()
    {
        var folder = Directory.CreateTempSubdirectory("hexbanner-bench-").FullName;
        try
        {
            // Declared inside the try, so the host is shut down before the finally block deletes
            // its folder.
            await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
            var player = await ServerBenchmarkPlayer.Join(host, SaveLetters);
            var status = await Median(player.GetStatus);
            var save = await Median(player.Save);
            var (decider, listener) = await LiveBenchmarkSeat.Meet(host);
            var command = await Median(async () =>
            {
                // One sample lasts from sending the decision until the other player has received
                // it.
                await decider.Decide();
                await listener.Hear("ad");
            }, Decisions);
            decider.Dispose();
            listener.Dispose();
            return [status, save, command, await SaveAtOnce(host)];
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<double> Median(Func<Task> request, int count = Requests)
    {
        var times = new double[count];
        for (var i = 0; i < count; i++)
        {
            var start = Stopwatch.GetTimestamp();
            await request();
            times[i] = Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
        // A few slow requests, such as the first ones, hardly shift the median. For 400 times it
        // is element 200, the upper of the two middle ones.
        Array.Sort(times);
        return times[count / 2];
    }

    /// <returns>Seconds per save.</returns>
    private static async Task<double> SaveAtOnce(ServerHost host)
    {
        const int savesOfOne = 20;
        // All 50 players join before the clock starts. Together they send 1000 saves: if these
        // take 2.5 s, the result is 0.0025 s, which Measure reports as 400 a second.
        var players = await Task.WhenAll(Enumerable.Range(0, Players).Select(_ => ServerBenchmarkPlayer.Join(host, SaveLetters)));
        var start = Stopwatch.GetTimestamp();
        await Task.WhenAll(players.Select(async player =>
        {
            for (var i = 0; i < savesOfOne; i++)
                await player.Save();
        }));
        return Stopwatch.GetElapsedTime(start).TotalSeconds / (Players * savesOfOne);
    }
}
