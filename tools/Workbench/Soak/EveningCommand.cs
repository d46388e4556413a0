namespace Hexbanner.Workbench;

/// <summary>
/// One run of the game within an evening. It tells, a line each, what the player owns whenever that changes, and the
/// figures of the game between two battles.
/// </summary>
internal static class EveningCommand
{
    public const string Owns = "owns ", Settled = "settled", Measured = "measured ", Fault = "fault ", Closed = "closed";

    private const string ExampleScene = "soak-example";
    private const int ExampleSeconds = 12;

    /// <summary>No battle takes longer.</summary>
    private const int MostMinutes = 40;

    private static string owned = "";

    [Command("evening", "FOLDER [--minutes 5] [--seed 1] [--popups] [--window]",
        "one run of the game within a soak: plays with the saves of a folder, with --popups also all examples")]
    private static int Run(Arguments arguments)
    {
        App.saveFolder = arguments.words[0];
        // Links that the player taps on would open pages on this machine.
        Environment.SetEnvironmentVariable("PATH", "");
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                Tell(Fault + text.ReplaceLineEndings(" / "));
        };
        Startup.Register();
        using var window = arguments.Has("window") ? new WindowHost() : null;
        var seed = arguments.Whole("seed", 1);
        GlobalRandom.Seed(seed);
        Startup.OpenFirstScene();
        var between = new BetweenBattles(arguments.Has("popups") ? new Random(seed) : null);
        Play(new RestlessPlayer(seed), between, arguments.Whole("minutes", 5), window is not null);
        GameEnd.Run();
        Tell(Closed);
        return 0;
    }

    private static void Play(RestlessPlayer player, BetweenBattles between, int minutes, bool isShown)
    {
        Player.current.onGoldChanged.AddListener(TellOwned);
        Player.current.onDiamondsChanged.AddListener(TellOwned);
        Player.current.onXPChanged.AddListener(TellOwned);
        for (var frame = 0; frame < minutes * 60 * Time.StepsPerSecond; frame++)
        {
            player.Step();
            HeadlessHost.Run();
            if (isShown && frame % 10 == 0)
                WindowHost.Draw();
            if (Player.current.hasContent && TellOwned())
                Tell(Settled);
            between.Step();
            if (Time.unscaled < between.lastScene + MostMinutes * 60)
                continue;
            Tell($"{Fault}Nothing has happened for {MostMinutes} minutes in \"{Scenes.current}\", where these wait: "
                + string.Join(", ", Routines.all.Select(routine => routine.description)));
            return;
        }
    }

    /// <summary>Also asked by the player's events: a save may follow at once, and the end right after it.</summary>
    private static void TellOwned(Player player) => Tell(Owns + Describe(player));

    private static bool TellOwned()
    {
        var now = Describe(Player.current);
        if (now == owned)
            return false;
        owned = now;
        TellOwned(Player.current);
        return true;
    }

    private static string Describe(Player player) => $"{player.gold} {player.diamonds} {player.xp}";

    private static void Tell(string line) => Console.WriteLine(line);

    /// <summary>Measures whenever the game comes back from a battle, and may show an example before the next one.</summary>
    private sealed class BetweenBattles
    {
        private readonly Random? popups;
        private double exampleEnd = double.MaxValue;

        /// <summary>Examples show players of their own.</summary>
        private JObject own = new();

        private int frames;
        private TimeSpan spent;

        public BetweenBattles(Random? popups)
        {
            this.popups = popups;
            Scenes.Add(ExampleScene, ShowExample);
            Scenes.loaded += Visit;
        }

        public double lastScene { get; private set; }

        public void Step()
        {
            frames++;
            if (Time.unscaled < exampleEnd)
                return;
            exampleEnd = double.MaxValue;
            Player.current.ReadJson(own, out _);
            Scenes.Load(Startup.FirstScene);
        }

        private void Visit(string scene)
        {
            lastScene = Time.unscaled;
            if (scene is not (Startup.FirstScene or "lobby"))
                return;
            if (frames > 0)
                Tell(Measured + Figures.Measure((Environment.CpuUsage.TotalTime - spent).TotalMilliseconds / frames));
            (frames, spent) = (0, Environment.CpuUsage.TotalTime);
            if (popups?.Next(2) == 0)
                Scenes.Load(ExampleScene);
        }

        private void ShowExample()
        {
            (own, exampleEnd) = (Player.current.WriteJson(), Time.unscaled + ExampleSeconds);
            // The overlay that came along would wait for an arena.
            EngineObject.DestroyImmediate(Loader.FinishLoading().gameObject);
            Examples.all.Values.ElementAt(popups!.Next(Examples.all.Count))();
        }
    }
}
