namespace Hexbanner.Workbench;

/// <summary>Simulates AI battles between random armies, with heroes and all their spells.</summary>
internal static class BattleBenchmarks
{
    /// <summary>The JIT compiler still optimizes methods during the first two or three thousand battles.</summary>
    private const int WarmUpBattles = 3000;

    private const int Battles = 1500;

    [Benchmark("battle")]
    private static IEnumerable<Measured> Battle()
    {
        Play(1, WarmUpBattles, new());
        var computer = new TimedAi();
        var before = Environment.CpuUsage.TotalTime;
        Play(WarmUpBattles + 1, Battles, computer);
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        yield return new("AI battles, one core", Battles / seconds, "a second", 500, 50);
        computer.times.Sort();
        yield return new("AI decision, mean", computer.times.Average(), "ms", 0.08, 8);
        yield return new("AI decision, 99th percentile", computer.times[computer.times.Count * 99 / 100], "ms", 2, 8);
    }

    private static void Play(int seed, int battles, TimedAi computer)
    {
        for (var end = seed + battles; seed < end; seed++)
        {
            computer.random = new BattleRandom(seed);
            var (left, right) = SimulateCommand.DrawArmies(seed);
            new SimulatedBattle(seed, left, right, computer).Run();
        }
    }
}
