/*
 * Plays the game in a process of its own, with a scripted player and a server in the same process,
 * and tells its parent about it on standard output. Run sets up folder, log, clock and server
 * before the first scene opens, then Play advances everything frame by frame. The run ends when
 * its frames are used up, when the game hangs, or when KillAt ends the process before a reply.
 */
using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>One run of the game within a soak test. It reports to the parent process by <see cref="RunMessage"/>.</summary>
internal static class SoakRunCommand
{
    private const int FramesOfAMinute = 60 * Time.StepsPerSecond;

    /// <summary>Only some frames are rendered, because that takes much longer than the rest.</summary>
    private const int FramesOfAPicture = 30;

    /// <summary>If the player has less, the server sends him some, so that he can buy things.</summary>
    private const int LeastGold = 20_000, LeastDiamonds = 2_000;

    [Command("soak-run", "FOLDER [--minutes 5] [--seed 1] [--time 2026-03-02T12:00Z] [--replies 0] [--examples] [--window]",
        "one run of the game within a soak: plays with the saves of a folder, with --examples also shows all examples and battles of any armies; --replies kills it before that reply of the server")]
    private static int Run(Arguments arguments)
    {
        // Not needed, and a killed process couldn't delete it.
        Directory.Delete(App.saveFolder);
        App.saveFolder = arguments.words is [var folder] ? folder : throw new UsageException("Name the folder for the saves.");
        // Prevents links from opening a browser.
        Environment.SetEnvironmentVariable("PATH", "");
        // Set before the game starts up, so that errors during the start are sent as messages too.
        Log.output = Report;
        Startup.Register();
        using var window = arguments.Has("window") ? new WindowHost() : null;
        var seed = arguments.Whole("seed", 1);
        GlobalRandom.Seed(seed);
        // Moves the clock by the difference to the wanted time. Without --time that is almost
        // nothing.
        Clock.Skip(DateTime.Parse(arguments.Text("time", $"{Clock.utcNow:O}"), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal) - Clock.utcNow);
        using var world = new InProcessServer();
        // Subscribed before the first scene opens, so replies during the start count as well. The
        // lambda keeps the countdown between calls: with 3 it goes to 2, 1 and 0, and the third
        // reply kills.
        if (arguments.Whole("replies", 0) is > 0 and var replies)
            world.whenAnswered += _ => KillAt(ref replies);
        Startup.OpenFirstScene();
        Play(world, seed, arguments.Has("examples") ? new ExampleTour(world, seed) : null, arguments.Whole("minutes", 5));
        AppLifecycle.Shutdown();
        RunMessage.Send(RunMessageKind.Closed);
        return 0;
    }

    private static void KillAt(ref int replies)
    {
        if (--replies > 0)
            return;
        // Must come before the kill, after which nothing can be written. The sleep keeps this
        // thread from going on to the reply while the process ends.
        RunMessage.Send(RunMessageKind.Killed);
        Process.GetCurrentProcess().Kill();
        Thread.Sleep(Timeout.Infinite);
    }

    private static void Report(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            RunMessage.Send(RunMessageKind.Error, text);
        else if (level == LogLevel.Warning)
            SoakCoverage.Report("warnings", text);
    }

    /// <summary>
    /// A minute is counted in frames, not in real time. All checks see the same frame, so their
    /// order within the loop matters.
    /// </summary>
    private static void Play(InProcessServer world, int seed, ExampleTour? tour, int minutes)
    {
        var (outages, progress, saves) = (new Outages(world, seed), new ProgressWatch(), new SaveWatch(world, () => tour is { isOn: true }));
        var errands = AllErrands.Make(CreatureFaction.Knights);
        new Random(seed).Shuffle(errands);
        var (resident, visitor) = (new Campaigner { seeksIslands = true, round = new DailyRound(errands) }, new TapPlayer());
        var player = new RestlessPlayer(seed);
        var turns = new TurnTaker(world);
        // The default date is long past, so the first frame already tells the time.
        var (told, hasGift) = (default(DateTime), false);
        // Don't close the game while an example is shown, because its player would be saved.
        for (var frame = 1L; frame <= (long)minutes * FramesOfAMinute || tour is { isOn: true }; frame++)
        {
            world.Step();
            if (tour is not { isOn: true })
                turns.Watch();
            // An example takes precedence over turns, and turns over the resident, who plays the
            // rest of the time.
            player.habits = tour is { isOn: true } ? visitor : turns.isOn ? turns : resident;
            player.isCalm = turns.isOn;
            player.Step();
            // Only the game's own work is timed. Drawing and the checks would distort the frame
            // times that are compared for growth.
            var start = Stopwatch.GetTimestamp();
            HeadlessHost.Run();
            var taken = Stopwatch.GetElapsedTime(start);
            LiveBattleAi.Join();
            if (!App.isHeadless && frame % FramesOfAPicture == 0)
                WindowHost.Draw();
            tour?.Step();
            if (tour is not { isOn: true })
            {
                // Asks again whether an example is shown, because the tour's step may just have
                // begun or ended one. The state is reported before an outage can stop or restart
                // the server.
                saves.Step();
                outages.Step();
                if (!hasGift && Player.current is { isOnline: true, userId: > 0 })
                {
                    SendGiftIfPoor(world);
                    hasGift = true;
                }
            }
            // A hang has already been logged as an error. The run still shuts down normally and
            // reports that it closed.
            if (!progress.Step(taken))
                return;
            if (Clock.utcNow - told > TimeSpan.FromMinutes(1))
                RunMessage.Send(RunMessageKind.Time, $"{told = Clock.utcNow:O}");
        }
    }

    /// <summary>
    /// Sends the full amount, not what is missing: 19,999 gold becomes 39,999 once the parcel is
    /// collected, while exactly 20,000 brings none.
    /// </summary>
    private static void SendGiftIfPoor(InProcessServer world)
    {
        var player = Player.current;
        if (player.gold < LeastGold)
            world.Send(player.userId, new JObject { ["type"] = (int)ParcelItemType.Gold, ["amount"] = LeastGold, ["source"] = "gift" });
        if (player.diamonds < LeastDiamonds)
            world.Send(player.userId, new JObject { ["type"] = (int)ParcelItemType.Diamonds, ["amount"] = LeastDiamonds, ["source"] = "gift" });
    }
}
