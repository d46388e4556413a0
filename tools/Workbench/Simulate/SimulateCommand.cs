/*
 * Runs a series of battles between AI players and reports results and speed. Run reads the options
 * once, then for each battle gets the armies from DrawArmies and hands them to a BattleSeries,
 * which counts the faults that decide the exit code. The number of the battle is added to the
 * seed, for the armies as well as the fight, so a single battle can be repeated by its own seed.
 */
namespace Hexbanner.Workbench;

internal static class SimulateCommand
{
    private const int Leadership = 1300;

    [Command("simulate", "[--battles N] [--seed S] [--left ARMY] [--right ARMY] [--replay] [--visuals] [--explain]",
        "simulates battles between AI players; ARMY is a list such as Knights@15,Footman:48,Archer:30 (a hero's faction and level, then stacks), and random by default; --replay compares each battle with its replay, --visuals with the same battle in an arena with animations, and --explain prints the AI's decisions")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var (battles, seed) = (arguments.Whole("battles", 1, least: 1), arguments.Whole("seed", 1));
        var (left, right) = (ReadArmy(arguments, "left"), ReadArmy(arguments, "right"));
        AILogicState.debugAI = arguments.Has("explain");
        // Up to 20 battles get a line each; in longer series only faulty or undecided ones do.
        var series = new BattleSeries(tellsEach: battles <= 20, arguments.Has("replay"), arguments.Has("visuals"));
        Log.output = series.Hear;
        var before = TimeSpan.Zero;
        for (var i = 0; i < battles; i++)
        {
            // Measure only the second half, because the JIT compiler slows down the first.
            if (i == battles / 2)
                before = Environment.CpuUsage.TotalTime;
            var (ours, theirs) = DrawArmies(seed + i, left, right);
            series.Play(seed + i, ours, theirs);
        }
        // This is processor time, including replays and visuals if they are on. Of 5 battles, the
        // clock starts before the third and 5 - 2 = 3 are counted; a single battle is measured
        // whole.
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        Console.WriteLine(series);
        Console.WriteLine(
            $"{(battles - battles / 2) / seconds:0} battles per second on one core; {series.ai.times.Average():0.000} ms per decision");
        return series.faults == 0 ? 0 : 1;
    }

    /// <summary>The armies of the command line, or random ones of equal strength.</summary>
    internal static (BattleArmy left, BattleArmy right) DrawArmies(
        int seed, BattleArmy? left = null, BattleArmy? right = null)
    {
        // Both sides draw from one generator, left first, so giving the left army also changes
        // which right one a seed produces.
        var draws = new BattleRandom(seed);
        return (left ?? BattleArmy.Draw(draws, Leadership), right ?? BattleArmy.Draw(draws, Leadership));
    }

    /// <summary>
    /// Null means that the side wasn't given, and DrawArmies then draws it. A malformed army is
    /// reported as wrong usage.
    /// </summary>
    internal static BattleArmy? ReadArmy(Arguments arguments, string side)
    {
        try
        {
            return arguments.Has(side) ? BattleArmy.Parse(arguments.Text(side, "")) : null;
        }
        catch (FormatException fault)
        {
            throw new UsageException(fault.Message);
        }
    }
}
