using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>One run of the game within an evening, which it tells its <see cref="News"/>.</summary>
internal static class EveningCommand
{
    private const int FramesOfAMinute = 60 * Time.StepsPerSecond;

    /// <summary>Drawing takes far longer than playing.</summary>
    private const int FramesOfAPicture = 30;

    [Command("evening", "FOLDER [--minutes 5] [--seed 1] [--detours] [--window]",
        "one run of the game within a soak: plays with the saves of a folder, with --detours also examples and battles of any armies")]
    private static int Run(Arguments arguments)
    {
        App.saveFolder = arguments.words is [var folder] ? folder : throw new UsageException("Name the folder for the saves.");
        // Links that the player taps on would open pages on this machine.
        Environment.SetEnvironmentVariable("PATH", "");
        Log.output = Report;
        Startup.Register();
        using var window = arguments.Has("window") ? new WindowHost() : null;
        var seed = arguments.Whole("seed", 1);
        GlobalRandom.Seed(seed);
        PassADay();
        using var world = new OwnWorld();
        Startup.OpenFirstScene();
        Play(new RestlessPlayer(seed), new Outages(world, seed), arguments.Has("detours") ? new Detours(world, seed) : null, arguments.Whole("minutes", 5));
        GameEnd.Run();
        News.Tell(NewsKind.Closed);
        return 0;
    }

    /// <summary>The clock of the frames begins anew with each run, but must not go back for the server.</summary>
    private static void PassADay()
    {
        const string Days = "Evening.Days";
        Preferences.SetInt(Days, Preferences.GetInt(Days) + 1);
        Preferences.Save();
        Clock.Skip(TimeSpan.FromDays(Preferences.GetInt(Days)));
    }

    private static void Report(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            News.Tell(NewsKind.Fault, text);
        else if (level == LogLevel.Warning)
            Sights.Tell("warnings", text);
    }

    private static void Play(RestlessPlayer player, Outages outages, Detours? detours, int minutes)
    {
        var (onlooker, saves) = (new Onlooker(), new SaveWatch());
        // A detour has a player of its own, with whom the game must not be closed.
        for (var frame = 1L; frame <= (long)minutes * FramesOfAMinute || detours is { isOn: true }; frame++)
        {
            player.Step();
            var start = Stopwatch.GetTimestamp();
            HeadlessHost.Run();
            var taken = Stopwatch.GetElapsedTime(start);
            if (!App.isHeadless && frame % FramesOfAPicture == 0)
                WindowHost.Draw();
            detours?.Step();
            if (detours is not { isOn: true })
            {
                saves.Step();
                outages.Step();
            }
            if (!onlooker.Step(taken))
                return;
            if (frame % FramesOfAMinute == 0)
                News.Tell(NewsKind.Alive);
        }
    }
}
