/*
 * Plans a series of runs that share one SoakSession, which carries the game time, usages, coverage
 * and errors from each to the next. Runs that are killed come first, then the long one, a short
 * last one and the exchange of gifts. The exit code is 1 if any error was collected.
 */
namespace Hexbanner.Workbench;

/// <summary>
/// A soak test. First the game is killed repeatedly, and must continue with the state that was saved. Then it runs for a long
/// time, without memory leaks, slowdown or errors.
/// </summary>
internal static class SoakCommand
{
    private const int MaxMinutesToKill = 8;
    private const int MaxRepliesToKill = 40;
    private const int MaxHoursBetweenRuns = 8;

    [Command("soak", "[--minutes 180] [--kills 5] [--gifts 30] [--seed 1] [--saves FOLDER] [--window]",
        "plays everything as a restless person does; kills the game and its server, also while they save, and starts them again: fails on errors, on goods that are lost or there twice, and on growth; --gifts lets two people of one clan give to each other while requests are lost; --saves begins with a copy of a journey's game")]
    private static int Run(Arguments arguments)
    {
        using var screen = arguments.Has("window") ? VirtualScreen.OpenIfNeeded() : null;
        var random = new Random(arguments.Whole("seed", 1));
        var session = new SoakSession(App.saveFolder, arguments.Has("window"));
        if (arguments.Has("saves"))
            session.time = JourneyCommand.Copy(arguments.Text("saves", ""), App.saveFolder);
        for (var i = 0; i < arguments.Whole("kills", 5); i++)
        {
            var moment = (KillMoment)(i % 3);
            // The upper bound is exclusive, and the unit depends on the moment: 1 to 39 replies
            // before a reply, otherwise 1 to 7 minutes.
            var after = random.Next(1, moment == KillMoment.BeforeReply ? MaxRepliesToKill : MaxMinutesToKill);
            session.PlayAndKill(moment, after, "--seed", $"{random.Next()}");
            session.time += TimeSpan.FromHours(random.NextDouble() * MaxHoursBetweenRuns);
        }
        if (arguments.Whole("minutes", 180) is > 0 and var minutes)
        {
            session.Play(minutes, "--seed", $"{random.Next()}", "--examples");
            ResourceUsage.Print(session.usages);
            // Needs at least 54 measurements: 30 are skipped, and each third of the rest must have
            // 8. With fewer, growth adds no error.
            session.errors.AddRange(ResourceUsage.FindGrowth(session.usages));
        }
        // Check the save of the closed game as well.
        session.Play(1);
        session.errors.AddRange(new ClanGifts(random.Next()).Play(arguments.Whole("gifts", 30)));
        session.coverage.Print();
        foreach (var error in session.errors.Distinct())
            Console.WriteLine(error);
        // Counts repeated errors too, so the number can exceed the lines printed above.
        Console.WriteLine($"{session.errors.Count} errors");
        return session.errors.Count > 0 ? 1 : 0;
    }
}
