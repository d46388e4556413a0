/*
 * Plays battles with consecutive seeds and collects the faults that PromiseCheck and the log
 * report. Equal fault texts are counted together and printed with the most frequent first. The
 * exit code is 1 if there was a fault, so that scripts can react.
 */
namespace Hexbanner.Workbench;

internal static class PromisesCommand
{
    [Command("promises", "[--battles N] [--seed S] [--left ARMY] [--right ARMY]",
        "simulates battles (2000 by default) in which both sides try out all attacks, abilities and spells, and compares the previews with the results")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var (battles, seed) = (arguments.Whole("battles", 2000, least: 1), arguments.Whole("seed", 1));
        var (left, right) = (SimulateCommand.ReadArmy(arguments, "left"), SimulateCommand.ReadArmy(arguments, "right"));
        var faults = new Dictionary<string, (int count, string example)>();
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                Add("Errors in the log", text);
        };
        for (var i = seed; i < seed + battles; i++)
        {
            var (ours, theirs) = SimulateCommand.DrawArmies(i, left, right);
            // Each battle depends on its own seed i, so the example names the arguments that play
            // this one alone: --seed 5 --battles 3 plays 5, 6 and 7.
            PromiseCheck.Play(i, ours, theirs, (fault, example) => Add(fault, $"{example} (--seed {i} --battles 1)"));
        }
        foreach (var (fault, (count, example)) in faults.OrderByDescending(found => found.Value.count))
            Console.WriteLine($"{count,6}  {fault}, such as {example}");
        var missing = string.Join(", ", PromiseCheck.known.Except(PromiseCheck.tried));
        // Gaps are listed only for drawn armies and many battles, since chosen armies or short
        // runs leave much untried. They don't change the exit code.
        if (left is null && right is null && battles >= 1000 && missing != "")
            Console.WriteLine($"Never tried: {missing}");
        Console.WriteLine($"{battles} battles, {PromiseCheck.tried.Count} attacks, abilities and spells, {faults.Count} kinds of faults");
        return faults.Count == 0 ? 0 : 1;

        // Keeps the first example and raises only the count.
        void Add(string fault, string example) =>
            faults[fault] = faults.TryGetValue(fault, out var known) ? known with { count = known.count + 1 } : (1, example);
    }
}
