using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Fuzzes the game with invalid replies, and the server with invalid requests.</summary>
internal static class MutateCommand
{
    private const int WrongReplies = 20;
    private const int WrongRequests = 3;
    private const int WrongBattles = 20;

    private static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    [Command("mutate", "[NAME ...] [--minutes 10] [--seed 1]",
        "gives the game wrong replies and the server wrong requests, one value at a time: fails on errors, hangs and damaged saves")]
    private static int Run(Arguments arguments)
    {
        // Prevents links from opening a browser.
        Environment.SetEnvironmentVariable("PATH", "");
        Startup.Register();
        var (clock, seed, end) = (Stopwatch.StartNew(), arguments.Whole("seed", 1), TimeSpan.FromMinutes(arguments.Whole("minutes", 10)));
        var stops = arguments.Choose([.. MutationStops.all], stop => stop[(stop.IndexOf('/') + 1)..]).ToArray();
        new Random(seed).Shuffle(stops);
        using var game = new MutatedGame(seed);
        using var watchdog = new Watchdog(patience);
        var (series, faults) = (new MutationSeries(game, seed), 0);
        using var battles = new LiveMutations(seed);
        for (var i = 0; clock.Elapsed < end; i++)
            foreach (var fault in stops[i % stops.Length] switch
            {
                MutationStops.LiveBattle => battles.Play(WrongBattles, Begin),
                MutationStops.Flood => Begin("a flood") ? game.Flood().Concat(Pressure.Play()) : [],
                var stop => series.Visit(stop, WrongReplies, WrongRequests, Begin),
            })
                Tell(fault);
        foreach (var fault in game.requestFaults.Distinct())
            Tell(fault);
        Console.WriteLine($"{series.repliesTried} wrong replies to {string.Join(", ", series.actions)}");
        Console.WriteLine($"{game.wrongRequestsTried} wrong requests, of which {game.wrongRequestsRefused} were refused");
        Console.WriteLine($"{battles.tried} live battles with a wrong message");
        Console.WriteLine($"{faults} faults");
        return faults > 0 ? 1 : 0;

        bool Begin(string what)
        {
            watchdog.Begin(what);
            return clock.Elapsed < end;
        }

        void Tell(string fault)
        {
            faults++;
            Console.WriteLine(fault);
        }
    }
}
