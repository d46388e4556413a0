using System.Diagnostics;

namespace Hexbanner.Workbench;

internal static class BattleBenchmarks
{
    private const int Battles = 300;
    private const int Leadership = 1300;

    [Benchmark("battle")]
    private static IEnumerable<Measured> Play()
    {
        // The first ones pay for reading and compiling.
        Play(700);
        yield return new Measured("battles without a window, a second", Battles / Play(Battles), "", 200, 50);
    }

    private static double Play(int battles)
    {
        var watch = Stopwatch.StartNew();
        for (var seed = 1; seed <= battles; seed++)
        {
            var draws = new BattleRandom(seed);
            var (left, right) = (BattleArmy.Draw(draws, Leadership), BattleArmy.Draw(draws, Leadership));
            new SimulatedBattle(seed, left, right, new HitNearest(seed)).Run();
        }
        return watch.Elapsed.TotalSeconds;
    }
}
