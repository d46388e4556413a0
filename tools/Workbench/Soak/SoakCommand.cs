namespace Hexbanner.Workbench;

/// <summary>
/// A long evening at the game. First it is killed again and again, also while it saves, and must go on with what the player
/// owned; then it runs for long, and must not grow, slow down or log an error.
/// </summary>
internal static class SoakCommand
{
    private const int MostMinutesToKill = 8;
    private const int MostRepliesToKill = 40;
    private const int MostHoursBetweenRuns = 8;

    [Command("soak", "[--minutes 180] [--kills 5] [--seed 1] [--saves FOLDER] [--window]",
        "plays everything as a restless person does; kills the game and its server, also while they save, and starts them again: fails on errors, on goods that are lost or there twice, and on growth; --saves begins with a copy of a journey's game")]
    private static int Run(Arguments arguments)
    {
        using var screen = arguments.Has("window") ? VirtualScreen.OpenIfNeeded() : null;
        var random = new Random(arguments.Whole("seed", 1));
        var evening = new Evening(App.saveFolder, arguments.Has("window"));
        if (arguments.Has("saves"))
            evening.time = JourneyCommand.Copy(arguments.Text("saves", ""), App.saveFolder);
        for (var i = 0; i < arguments.Whole("kills", 5); i++)
        {
            var moment = (KillMoment)(i % 3);
            var after = random.Next(1, moment == KillMoment.BeforeReply ? MostRepliesToKill : MostMinutesToKill);
            evening.PlayAndKill(moment, after, "--seed", $"{random.Next()}");
            evening.time += TimeSpan.FromHours(random.NextDouble() * MostHoursBetweenRuns);
        }
        if (arguments.Whole("minutes", 180) is > 0 and var minutes)
        {
            evening.Play(minutes, "--seed", $"{random.Next()}", "--detours");
            Figures.Print(evening.figures);
            evening.faults.AddRange(Figures.FindGrowth(evening.figures));
        }
        // What was left by closing has to be there as well.
        evening.Play(1);
        evening.sights.Print();
        foreach (var fault in evening.faults.Distinct())
            Console.WriteLine(fault);
        Console.WriteLine($"{evening.faults.Count} faults");
        return evening.faults.Count > 0 ? 1 : 0;
    }
}
