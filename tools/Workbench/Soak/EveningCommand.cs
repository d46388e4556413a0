/*
 * Plays the game by itself on the saves of one folder, against a server world in the same process.
 * Run first sets up what the whole process shares (save folder, log, random seed, clock), and only
 * then opens the first scene and hands over to Play. Play advances the world, the simulated player
 * and the game frame by frame, and News is told of faults, signs of life and the end.
 */
using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>One run of the game within an evening, which it tells its <see cref="News"/>.</summary>
internal static class EveningCommand
{
    private const int FramesOfAMinute = 60 * Time.StepsPerSecond;

    /// <summary>Drawing takes far longer than playing.</summary>
    private const int FramesOfAPicture = 30;

    /// <summary>With less the player gets some, or he could buy nothing.</summary>
    private const int LeastGold = 20_000, LeastDiamonds = 2_000;

    /// <summary>
    /// Returns 0 also when the onlooker ends the evening early, since Play then just returns. A run
    /// stopped by --replies gets neither to GameEnd nor to the Closed news.
    /// </summary>
    [Command("evening", "FOLDER [--minutes 5] [--seed 1] [--time 2026-03-02T12:00Z] [--replies 0] [--detours] [--window]",
        "one run of the game within a soak: plays with the saves of a folder, with --detours also examples and battles of any armies; --replies kills it before that reply of the server")]
    private static int Run(Arguments arguments)
    {
        // A run that is killed couldn't delete its temporary folder.
        Directory.Delete(App.saveFolder);
        // The delete above isn't recursive and throws if the folder has contents, so nothing may
        // be saved before this switch.
        App.saveFolder = arguments.words is [var folder] ? folder : throw new UsageException("Name the folder for the saves.");
        // Links that the player taps on would open pages on this machine.
        Environment.SetEnvironmentVariable("PATH", "");
        Log.output = Report;
        Startup.Register();
        using var window = arguments.Has("window") ? new WindowHost() : null;
        var seed = arguments.Whole("seed", 1);
        GlobalRandom.Seed(seed);
        // Moves the clock by the difference, so it runs on from the given time. An offset is
        // converted: 14:00+02:00 starts at 12:00 UTC.
        Clock.Skip(DateTime.Parse(arguments.Text("time", $"{Clock.utcNow:O}"), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal) - Clock.utcNow);
        using var world = new OwnWorld();
        if (arguments.Whole("replies", 0) is > 0 and var replies)
            world.whenAnswered = _ => KillAt(ref replies);
        Startup.OpenFirstScene();
        Play(world, seed, arguments.Has("detours") ? new Detours(world, seed) : null, arguments.Whole("minutes", 5));
        GameEnd.Run();
        News.Tell(NewsKind.Closed);
        return 0;
    }

    /// <summary>
    /// Counts down the variable captured in Run: with 3, two replies pass and the third kills the
    /// process.
    /// </summary>
    private static void KillAt(ref int replies)
    {
        if (--replies > 0)
            return;
        News.Tell(NewsKind.Killed);
        Process.GetCurrentProcess().Kill();
        // Kill may return before the process has ended, and this thread must not go on to the
        // reply.
        Thread.Sleep(Timeout.Infinite);
    }

    private static void Report(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            News.Tell(NewsKind.Fault, text);
        else if (level == LogLevel.Warning)
            Sights.Tell("warnings", text);
    }

    private static void Play(OwnWorld world, int seed, Detours? detours, int minutes)
    {
        var (outages, onlooker, saves) = (new Outages(world, seed), new Onlooker(), new SaveWatch(world, () => detours is { isOn: true }));
        var errands = AllErrands.Make(CreatureFaction.Knights);
        new Random(seed).Shuffle(errands);
        var (resident, visitor) = (new Campaigner { seeksIslands = true, round = new DailyRound(errands) }, new TapPlayer());
        var player = new RestlessPlayer(seed);
        // The default time lies more than a minute back, so the first frame already tells Alive.
        var (told, hasGift) = (default(DateTime), false);
        // A detour has a player of its own, with whom the game must not be closed.
        for (var frame = 1L; frame <= (long)minutes * FramesOfAMinute || detours is { isOn: true }; frame++)
        {
            world.Step();
            player.habits = detours is { isOn: true } ? visitor : resident;
            player.Step();
            // Only the game's own frame is timed; the world, the battle AI's Join and drawing stay
            // out of what the onlooker gets.
            var start = Stopwatch.GetTimestamp();
            HeadlessHost.Run();
            var taken = Stopwatch.GetElapsedTime(start);
            LiveBattleAi.Join();
            if (!App.isHeadless && frame % FramesOfAPicture == 0)
                WindowHost.Draw();
            // This may end the detour, so isOn is read again below rather than kept from above.
            detours?.Step();
            if (detours is not { isOn: true })
            {
                saves.Step();
                outages.Step();
                if (!hasGift && Player.current is { isOnline: true, userId: > 0 })
                    hasGift = GiveIfPoor(world);
            }
            if (!onlooker.Step(taken))
                return;
            if (Clock.utcNow - told > TimeSpan.FromMinutes(1))
                News.Tell(NewsKind.Alive, $"{told = Clock.utcNow:O}");
        }
    }

    /// <summary>Always true: once in a run is enough.</summary>
    private static bool GiveIfPoor(OwnWorld world)
    {
        // Each gift is the full least amount, not the shortfall: 19,999 gold brings 20,000 more,
        // while exactly 20,000 brings none.
        var player = Player.current;
        if (player.gold < LeastGold)
            world.Send(player.userId, new JObject { ["type"] = (int)ParcelItemType.Gold, ["amount"] = LeastGold, ["source"] = "gift" });
        if (player.diamonds < LeastDiamonds)
            world.Send(player.userId, new JObject { ["type"] = (int)ParcelItemType.Diamonds, ["amount"] = LeastDiamonds, ["source"] = "gift" });
        return true;
    }
}
