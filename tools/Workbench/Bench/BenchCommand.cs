namespace Hexbanner.Workbench;

internal static class BenchCommand
{
    [Command("bench", "[NAME ...]", "measures speed and memory, and compares them with our goals; fails if a value exceeds its limit")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var chosen = arguments.Choose([.. AttributedMethods.Find<BenchmarkAttribute>(typeof(BenchCommand).Assembly)], found => found.Mark.name);
        var hasAlarm = false;
        Console.WriteLine($"{"",-44}{"measured",14}{"goal",14}{"limit",14}");
        foreach (var (_, method) in chosen)
        {
            World.Reset();
            foreach (var measured in method.CreateDelegate<Func<IEnumerable<Measured>>>()())
            {
                Print(measured);
                hasAlarm |= measured.isAlarming;
            }
        }
        return hasAlarm ? 1 : 0;
    }

    private static void Print(Measured row)
    {
        var verdict = row.isAlarming ? "  exceeds the limit" : row.meetsGoal ? "" : "  misses the goal";
        Console.WriteLine($"{row.name,-44}{Text(row.value),14}{Text(row.goal),14}{Text(row.alarm),14}{verdict}");

        string Text(double value) => $"{value:#,0.##} {row.unit}";
    }
}
