/*
 * Implements the duels command: it plays battles one after another on one shared LiveTable, counts
 * what each LiveBattle reports, and prints a summary. A failed battle doesn't stop the others, but
 * makes the exit code 1.
 */
namespace Hexbanner.Workbench;

internal static class DuelsCommand
{
    [Command("duels", "[--battles N] [--seed S] [--mode M] [--visuals]",
        "plays live battles between several games through the server, over a bad network, and compares them after each decision")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var (battles, seed) = (arguments.Whole("battles", 20, least: 1), arguments.Whole("seed", 1));
        // Without --mode the default equals the name of each mode, so all are kept.
        var modes = Array.FindAll(LiveModes.all, mode => arguments.Text("mode", mode.Name) == mode.Name);
        if (modes.Length == 0)
            throw new UsageException($"There are these modes: {string.Join(", ", LiveModes.all.Select(mode => mode.Name))}");
        using var table = new LiveTable();
        var (failures, decisions, compared) = (0, 0, 0);
        for (var i = 0; i < battles; i++)
        {
            // Battle i uses seed + i and the modes in turn. To play a single one again, give its
            // printed seed together with its mode, because i starts at 0 again.
            var battle = new LiveBattle(table, modes[i % modes.Length], seed + i, arguments.Has("visuals"));
            var failure = battle.Play();
            decisions = decisions + battle.decisions;
            compared = compared + battle.compared;
            if (failure is not null)
                failures++;
            if (failure is not null || battles <= 20)
                Console.WriteLine($"{seed + i} {battle}{(failure is null ? "" : $"\n    {failure}")}");
        }
        Console.WriteLine($"{battles} battles, {decisions} decisions, {compared} comparisons, {failures} failures");
        return failures == 0 ? 0 : 1;
    }
}
