/*
 * Searches for sequences of mishaps that break a save. Given events are played once with a log;
 * otherwise each seed draws a sequence, and a failing one is shortened and printed in a form that
 * can be given as arguments. Each attempt gets a fresh MishapWorld through Play, which returns the
 * fault or null. The exit code is 1 if anything failed.
 */
using System.Diagnostics;

namespace Hexbanner.Workbench;

internal static class MishapsCommand
{
    [Command("mishaps", "[EVENT ...] [--seed 1] [--sequences 100] [--events 20]",
        "strings together whatever can happen to a save: fails if something that was written down is missing or there twice; prints a short sequence, which can be given to run it again")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        Log.output = (_, _) => { };
        if (arguments.words.Count > 0)
            return Play([.. arguments.words.Select(Mishap.Parse)], Console.WriteLine) is { } fault ? Tell(fault) : 0;
        var (first, failures, time) = (arguments.Whole("seed", 1), 0, Stopwatch.StartNew());
        var count = arguments.Whole("sequences", 100, least: 1);
        for (var seed = first; seed < first + count; seed++)
        {
            // One seed gives one sequence, so a failing seed is named in the output.
            var mishaps = Mishap.Draw(seed, arguments.Whole("events", 20, least: 1));
            if (Play(mishaps, count == 1 ? Console.WriteLine : null) is not { } seen)
                continue;
            failures++;
            var few = Shorten(mishaps);
            // Played once more, because the short sequence may fail in another way than the long
            // one.
            Console.WriteLine($"{seed}: {seen}\n    mishaps {string.Join(' ', few)}\n    {Play(few)}");
        }
        Console.WriteLine($"{count} sequences, {failures} failures, {time.Elapsed.TotalSeconds:0} s");
        return failures > 0 ? 1 : 0;
    }

    private static int Tell(string fault)
    {
        Console.WriteLine(fault);
        return 1;
    }

    private static string? Play(IReadOnlyList<Mishap> mishaps, Action<string>? log = null)
    {
        // A new world each time, so no save is carried into the next attempt.
        using var world = new MishapWorld { log = log };
        return world.Play(mishaps);
    }

    /// <summary>Leaves out events, first many at once, as long as something is still wrong.</summary>
    private static List<Mishap> Shorten(IEnumerable<Mishap> mishaps)
    {
        // Twenty events are tried without blocks of 10, then 5, 2 and 1. Going from the end keeps
        // the places of the blocks still to be tried valid when a later block is dropped.
        var left = mishaps.ToList();
        for (var count = left.Count / 2; count > 0; count /= 2)
            for (var from = left.Count - count; from >= 0; from -= count)
                if (left.Where((_, place) => place < from || place >= from + count).ToList() is var fewer && Play(fewer) is not null)
                    left = fewer;
        return left;
    }
}
