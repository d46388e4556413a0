using System.Globalization;
using System.Runtime.InteropServices;

namespace Hexbanner.Workbench;

/// <summary>
/// Plays a new game by clicks against the real server. Finds dead ends, and compares the player's progress with our goals.
/// </summary>
internal static class JourneyCommand
{
    /// <summary>Minutes without a battle, a new map node or a new screen after which the player is at a dead end.</summary>
    private const int MaxMinutesWithoutNews = 30;

    /// <summary>The last battle of each region, and the level for which it is balanced.</summary>
    public static readonly (string Node, int Level)[] bosses =
        [("1_12", 9), ("2_10", 12), ("3_11", 16), ("4_11", 20), ("5_6", 23), ("6_7", 26)];

    /// <summary>The scene after the last battle of the story.</summary>
    public const string EndOfStory = "comics_final";

    /// <summary>How often a run with --days may continue from the lobby after a dead end.</summary>
    private const int MaxRestarts = 10;

    /// <summary>The start date of a run with --days. Two months from then on include a holiday.</summary>
    private static readonly DateTime firstDay = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Stores the game time at which a run ended, because it is far ahead of the system's clock.</summary>
    private const string TimeFile = "journey.time";

    [Command("journey", "[--until story|islands] [--days 60] [--faction Knights] [--seed 1] [--battles 2000] [--each] [--taps] [--saves FOLDER] "
        + "[--rehearse 50]",
        "plays a new game by clicks against the server, and prints a line for each level, or with --each for each battle; fails on errors "
        + "and dead ends; --days plays all modes for so many days, and lists what wasn't covered; --saves keeps the game, and continues it next "
        + "time; --rehearse then repeats each battle of the campaign, and prints how many the player wins")]
    private static int Run(Arguments arguments)
    {
        var goal = arguments.Text("until", "story");
        if (goal is not ("story" or "islands"))
            throw new UsageException("A journey ends with the story or with the islands.");
        if (!Enum.TryParse(arguments.Text("faction", "Knights"), out CreatureFaction faction)
            || faction is not (CreatureFaction.Knights or CreatureFaction.Northern or CreatureFaction.Pirates))
        {
            throw new UsageException("A new game begins with Knights, Northern or Pirates.");
        }
        App.saveFolder = arguments.Text("saves", App.saveFolder);
        var timeFile = Path.Combine(App.saveFolder, TimeFile);
        if (!File.Exists(timeFile) && Directory.Exists(App.saveFolder) && Directory.EnumerateFileSystemEntries(App.saveFolder).Any())
            throw new UsageException("What is saved there isn't a journey: name an empty folder.");
        var errors = 0;
        Log.output = (level, text) =>
        {
            if (level != LogLevel.Error)
                return;
            errors++;
            Console.Error.WriteLine(text);
        };
        Startup.Register();
        GlobalRandom.Seed(arguments.Whole("seed", 1));
        if (File.Exists(timeFile))
            Clock.Skip(ReadTime(timeFile) - Clock.utcNow);
        else if (arguments.Has("days"))
            Clock.Skip(firstDay - Clock.utcNow);
        using var world = new InProcessServer();
        Startup.OpenFirstScene();
        var rehearsals = new Rehearsals();
        var hasArrived = arguments.Has("days")
            ? Stay(world, rehearsals, faction, TimeSpan.FromDays(arguments.Whole("days", 60, least: 1)), arguments.Has("each"),
                arguments.Has("taps"))
            : Play(world, rehearsals, new Campaigner { faction = faction, seeksIslands = goal == "islands" },
                arguments.Whole("battles", 2000), arguments.Has("each"));
        AppLifecycle.Shutdown();
        File.WriteAllText(timeFile, Clock.utcNow.ToString("O"));
        if (arguments.Has("rehearse"))
            rehearsals.Print(arguments.Whole("rehearse", 50, least: 1));
        return hasArrived && errors == 0 ? 0 : 1;
    }

    private static DateTime ReadTime(string file) =>
        DateTime.Parse(File.ReadAllText(file), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);

    /// <summary>Copies the saved game of a run.</summary>
    /// <returns>The game time at which the run ended.</returns>
    public static DateTime Copy(string saves, string target)
    {
        if (!File.Exists(Path.Combine(saves, TimeFile)))
            throw new UsageException($"\"{saves}\" holds no journey.");
        foreach (var file in Directory.EnumerateFiles(saves, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(target, Path.GetRelativePath(saves, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        return ReadTime(Path.Combine(target, TimeFile));
    }

    /// <summary>Plays all game modes for some days of game time.</summary>
    private static bool Stay(
        InProcessServer world, Rehearsals rehearsals, CreatureFaction faction, TimeSpan time, bool tellsEach, bool tellsTaps)
    {
        var resident = new Campaigner
        {
            faction = faction,
            seeksIslands = true,
            round = new DailyRound(AllErrands.Make(faction)) { tellsTaps = tellsTaps },
            closesGame = true,
        };
        var coverage = new Coverage(world);
        var useless = new UselessOffers(coverage);
        var growth = new Growth();
        var pace = new Pace(resident, growth);
        // Keeps links from opening a browser.
        Environment.SetEnvironmentVariable("PATH", "");
        // Print the coverage also when the run is interrupted.
        var isStopped = false;
        void Stop(PosixSignalContext signal) => signal.Cancel = isStopped = true;
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        var hasStayed = Play(world, rehearsals, resident, int.MaxValue, tellsEach, () =>
        {
            LiveBattleAi.Join();
            coverage.Step();
            // After a restart the player is empty until his save is loaded.
            if (Player.current.hasContent)
            {
                growth.Step();
                pace.Step();
                useless.Step();
            }
            return isStopped || growth.age >= time;
        });
        growth.Print();
        pace.Print();
        coverage.Print();
        useless.Print();
        return hasStayed;
    }

    /// <param name="isOver">Checked after every frame. By default the run ends with the story or the islands.</param>
    private static bool Play(
        InProcessServer world, Rehearsals rehearsals, Campaigner traveller, int battles, bool tellsEach, Func<bool>? isOver = null)
    {
        Console.WriteLine("level minutes node            squad    gold   wins");
        var (start, news, newsTime, level) = (Clock.utcNow, ("", "", 0), Time.unscaled, 0);
        var (hasArrived, restarts, told) = (true, MaxRestarts, 0);
        isOver ??= () => traveller.seeksIslands ? traveller.hasSeenIslands : Scenes.current == EndOfStory;
        while (!isOver() && traveller.battles < battles)
        {
            world.Step();
            traveller.Step();
            if (traveller.closedUntil is { } nextEvening)
            {
                traveller.closedUntil = null;
                Restart(nextEvening);
            }
            HeadlessHost.Run();
            rehearsals.Step();
            if (tellsEach && traveller.battles != told && (told = traveller.battles) > 0)
                TellBattle(BattleScene.current);
            if (Player.current.hasContent && level != Player.current.level)
                Tell(traveller, level = Player.current.level, Clock.utcNow - start);
            var now = (Scenes.current, Player.current.worldMapData.String("heroNode") ?? "", traveller.battles);
            if (now != news)
            {
                news = now;
                newsTime = Time.unscaled;
            }
            if (Time.unscaled - newsTime < MaxMinutesWithoutNews * 60)
                continue;
            Console.Error.WriteLine($"No way on in \"{Scenes.current}\" at {now.Item2}, after {traveller.battles} battles: {Describe()}");
            hasArrived = false;
            if (traveller.round is null || --restarts < 0)
                break;
            newsTime = Time.unscaled;
            news = ("", "", 0);
            Scenes.Load("lobby");
        }
        Tell(traveller, level, Clock.utcNow - start);
        Console.WriteLine("levels at the bosses (wanted): " + string.Join(", ", bosses
            .Where(boss => traveller.victories.ContainsKey(boss.Node))
            .Select(boss => $"{traveller.victories[boss.Node]} ({boss.Level})")));
        return hasArrived;
    }

    /// <summary>Closes the game, and restarts it from its save at a later time.</summary>
    private static void Restart(DateTime time)
    {
        AppLifecycle.Shutdown();
        World.Reset();
        Clock.Skip(time - Clock.utcNow);
        Startup.OpenFirstScene();
    }

    private static string Describe() => string.Join(", ", EngineObject.FindObjectsOfType<PopupBase>().Select(open => open.GetType().Name)
        .Concat(Routines.all.Select(routine => routine.description)));

    private static void Tell(Campaigner traveller, int level, TimeSpan time) => Console.WriteLine(
        $"{level,5} {time.TotalMinutes,7:0} {traveller.place,-14} {Strength(),6} {Player.current.gold,7} {traveller.wins,4}/{traveller.battles}");

    private static void TellBattle(BattleScene scene) => Console.WriteLine(
        $"   {Player.current.level,2} {scene.configuration?.nodeName,-16} {(BattleResult.win ? "won " : "LOST")} {scene.currentRound,2} "
        + $"{Player.current.gold,6} {Fill(),3}%  {Name(scene.userPlayer!)}  -  {Name(scene.cpuPlayer!)}");

    /// <summary>The size of the player's squad in per cent of what he can lead.</summary>
    private static int Fill()
    {
        var squad = Player.current.GetPickedList();
        var most = squad.Sum(unit => CreatureMetadata.Find(unit.name) is { } creature
            ? creature.leadership * creature.GetMaxCreatures(Player.current.currentEquipPreset) : 0);
        return most == 0 ? 0 : 100 * Strength() / most;
    }

    private static string Name(BattlePlayerBase side) => string.Join(',', side.totalArmy.Where(stack => !stack.isSummoned)
        .Select(stack => $"{stack.creature.metadata.className}:{stack.startCount}"));

    /// <summary>The total leadership of the squad.</summary>
    private static int Strength() => Player.current.GetPickedList().Sum(unit =>
        (CreatureMetadata.Find(unit.name)?.leadership ?? 0) * unit.GetAmount(0, Player.current.currentEquipPreset));
}
