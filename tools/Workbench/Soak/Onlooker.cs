namespace Hexbanner.Workbench;

/// <summary>Looks over the player's shoulder: tells what he gets to see, measures after his battles, and notices a hang.</summary>
internal sealed class Onlooker
{
    /// <summary>No round takes longer, and between two battles the hero goes somewhere.</summary>
    private const int MostMinutes = 10;

    private const int FramesBetweenGlances = 15;

    /// <summary>Or the list of their times would look like growth of the game.</summary>
    private const int MostFrames = 3000;

    private readonly HashSet<(string, string)> told = [];
    private readonly List<TimeSpan> frames = new(MostFrames);
    private (int Round, double Time) progress;
    private string? node;
    private bool hasFought;

    public Onlooker()
    {
        Scenes.loaded += Visit;
        Player.current.onBattleEnd.AddListener(TellBattle);
    }

    /// <summary>Who has changed the language goes on from the lobby.</summary>
    public static bool IsBetweenBattles(string scene) => scene is "main" or "adventure" or "lobby";

    /// <summary>To be called after every frame, with the time that it took. False when the game hangs.</summary>
    public bool Step(TimeSpan frame)
    {
        if (Time.frameCount % FramesBetweenGlances != 0)
            return true;
        if (frames.Count < MostFrames && BattleScene.current != null)
            frames.Add(frame);
        Glance();
        if (BattleScene.current is var battle && battle != null && battle.currentRound != progress.Round)
            progress = (battle.currentRound, Time.unscaled);
        if (Player.current.worldMapData.String("heroNode") is var here && here != node)
        {
            node = here;
            progress = (progress.Round, Time.unscaled);
        }
        if (Time.unscaled < progress.Time + MostMinutes * 60)
            return true;
        Log.Error($"Nothing has happened for {MostMinutes} minutes in \"{Scenes.current}\", where these wait: "
            + string.Join(", ", Routines.all.Select(routine => routine.description)));
        return false;
    }

    private void Glance()
    {
        TellOnce("speeds", $"{Time.scale}");
        if (PopupBase.popupsCount > 0)
            foreach (var popup in EngineObject.FindObjectsOfType<PopupBase>().Where(open => open.isAppeared))
                TellOnce("popups", popup.GetType().Name);
    }

    private void TellOnce(string subject, string name)
    {
        if (told.Add((subject, name)))
            Sights.Tell(subject, name);
    }

    private void TellBattle(BattleScene battle)
    {
        hasFought = true;
        Sights.Tell("battles", BattleResult.win ? "won" : BattleResult.winMode == BattleWinMode.Normal ? "lost" : "given up");
        Sights.Tell("modes", battle.configuration?.GetType().Name ?? "none");
        Sights.Tell("levels", $"{Player.current.level / 10}x");
        Sights.Tell("languages", $"{Localization.currentLocale}");
        foreach (var stack in battle.userPlayer != null ? battle.userPlayer.totalArmy : [])
        {
            Sights.Tell("factions led", $"{stack.creature.metadata.faction}");
            TellOnce("creatures led", stack.creature.metadata.className);
        }
    }

    private void Visit(string scene)
    {
        progress = (0, Time.unscaled);
        // Always in the same place, or the map's many objects would look like growth.
        if (scene != "main" || !hasFought)
            return;
        // The middle one: unlike the mean it hardly feels the disk and other programs.
        frames.Sort();
        News.Tell(NewsKind.Measured, Figures.Measure(frames[frames.Count / 2]).ToString());
        frames.Clear();
        hasFought = false;
    }
}
