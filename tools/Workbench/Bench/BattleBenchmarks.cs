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
        var ai = new TimedAi();
        var before = Environment.CpuUsage.TotalTime;
        Play(WarmUpBattles + 1, Battles, ai);
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        yield return new("AI battles, one core", Battles / seconds, "a second", 500, 50);
        ai.times.Sort();
        yield return new("AI decision, mean", ai.times.Average(), "ms", 0.08, 8);
        yield return new("AI decision, 99th percentile", ai.times[ai.times.Count * 99 / 100], "ms", 2, 8);
    }

    private static void Play(int seed, int battles, TimedAi ai)
    {
        for (var end = seed + battles; seed < end; seed++)
        {
            ai.random = new BattleRandom(seed);
            var (left, right) = SimulateCommand.DrawArmies(seed);
            new SimulatedBattle(seed, left, right, ai).Run();
        }
    }
}
