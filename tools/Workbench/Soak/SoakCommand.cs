namespace Hexbanner.Workbench;

/// <summary>
/// A long evening at the game. First it is killed again and again, also while it saves, and must go on with what the player
/// owned; then it runs for long, and must not grow, slow down or log an error.
/// </summary>
internal static class SoakCommand
{
    private const double MostSecondsToKill = 8;

    [Command("soak", "[--minutes 180] [--kills 5] [--seed 1] [--window]",
        "plays battles and popups as a restless person does; kills the game, also while it saves, and starts it again: fails on errors, on goods that are lost or there twice, and on growth")]
    private static int Run(Arguments arguments)
    {
        using var screen = arguments.Has("window") ? VirtualScreen.OpenIfNeeded() : null;
        var random = new Random(arguments.Whole("seed", 1));
        var evening = new Evening(App.saveFolder, arguments.Has("window"));
        for (var i = 0; i < arguments.Whole("kills", 5); i++)
            evening.PlayAndKill(
                TimeSpan.FromSeconds(random.NextDouble() * MostSecondsToKill), duringSave: i % 2 == 0, "--seed", $"{random.Next()}");
        evening.Play(arguments.Whole("minutes", 180), "--seed", $"{random.Next()}", "--detours");
        Figures.Print(evening.figures);
        evening.faults.AddRange(Figures.FindGrowth(evening.figures));
        // What was left by closing has to be there as well.
        evening.Play(1);
        evening.sights.Print();
        foreach (var fault in evening.faults.Distinct())
            Console.WriteLine(fault);
        Console.WriteLine($"{evening.faults.Count} faults");
        return evening.faults.Count > 0 ? 1 : 0;
    }
}
