namespace Hexbanner.Workbench;

/// <summary>Whole battles between armies that are drawn anew each time, with heroes and all their spells.</summary>
internal static class BattleBenchmarks
{
    private const int Battles = 800;

    [Benchmark("battle")]
    private static IEnumerable<Measured> Battle()
    {
        // Until the compiler has seen everything.
        Play(1, Battles, new());
        var computer = new TimedComputer();
        var before = Environment.CpuUsage.TotalTime;
        Play(Battles + 1, Battles, computer);
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        yield return new("battles of two computers, one core", Battles / seconds, "a second", 200, 50);
        computer.times.Sort();
        yield return new("decision of the computer, mean", computer.times.Average(), "ms", 0.08, 8);
        yield return new("decision of the computer, 99 %", computer.times[computer.times.Count * 99 / 100], "ms", 2, 8);
    }

    private static void Play(int seed, int battles, TimedComputer computer)
    {
        for (var end = seed + battles; seed < end; seed++)
        {
            computer.random = new BattleRandom(seed);
            var (left, right) = SimulateCommand.DrawArmies(seed);
            new SimulatedBattle(seed, left, right, computer).Run();
        }
    }
}
