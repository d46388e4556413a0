namespace Hexbanner.Workbench;

/// <summary>Reports popups, battles and resource usage, and detects when the game makes no progress.</summary>
internal sealed class ProgressWatch
{
    /// <summary>The game hangs if for so long there is no new round of a battle, scene or position on the map.</summary>
    private const int MaxMinutes = 10;

    private const int FramesBetweenChecks = 15;

    /// <summary>Limits the list of frame times, which would otherwise look like a memory leak.</summary>
    private const int MaxFrames = 3000;

    private readonly HashSet<(string, string)> reported = [];
    private readonly List<TimeSpan> frames = new(MaxFrames);
    private (int Round, double Time) progress;
    private string? node;
    private bool hasFought;

    public ProgressWatch()
    {
        Scenes.loaded += Visit;
        Player.current.onBattleEnd.AddListener(ReportBattle);
    }

    /// <summary>The lobby is included because changing the language leads there.</summary>
    public static bool IsBetweenBattles(string scene) => scene is "main" or "adventure" or "lobby";

    /// <summary>Call it after every frame, with the time that it took. Returns false when the game hangs.</summary>
    public bool Step(TimeSpan frame)
    {
        if (Time.frameCount % FramesBetweenChecks != 0)
            return true;
        if (frames.Count < MaxFrames && BattleScene.current != null)
            frames.Add(frame);
        ReportSights();
        if (BattleScene.current is var battle && battle != null && battle.currentRound != progress.Round)
            progress = (battle.currentRound, Time.unscaled);
        if (Player.current.worldMapData.String("heroNode") is var here && here != node)
        {
            node = here;
            progress = (progress.Round, Time.unscaled);
        }
        if (Time.unscaled < progress.Time + MaxMinutes * 60)
            return true;
        Log.Error($"Nothing has happened for {MaxMinutes} minutes in \"{Scenes.current}\" with the popups "
            + string.Join(", ", EngineObject.FindObjectsOfType<PopupBase>().Select(Describe)) + ", where these wait: "
            + string.Join(", ", Routines.all.Select(routine => routine.description)));
        return false;
    }

    private static string Describe(PopupBase popup) => $"{popup.GetType().Name} at {popup.transform.position.Z}"
        + (popup.isAppeared ? "" : " (invisible)")
        + $" \"{string.Join(" | ", popup.GetComponentsInChildren<QvTextMesh>().Select(label => label.text))}\""
        + string.Concat(popup.GetComponentsInChildren<InputField>().Select(field => $" [{field.text}{(field.isSelected ? "_" : "")}]"));

    private void ReportSights()
    {
        ReportOnce("speeds", $"{Time.scale}");
        if (PopupBase.popupsCount > 0)
            foreach (var popup in EngineObject.FindObjectsOfType<PopupBase>().Where(open => open.isAppeared))
                ReportOnce("popups", popup.GetType().Name);
    }

    private void ReportOnce(string subject, string name)
    {
        if (reported.Add((subject, name)))
            SoakCoverage.Report(subject, name);
    }

    private void ReportBattle(BattleScene battle)
    {
        hasFought = true;
        SoakCoverage.Report("battles", BattleResult.win ? "won" : BattleResult.winMode == BattleWinMode.Normal ? "lost" : "given up");
        SoakCoverage.Report("modes", battle.configuration?.GetType().Name ?? "none");
        SoakCoverage.Report("levels", $"{Player.current.level / 10}x");
        SoakCoverage.Report("languages", $"{Localization.currentLocale}");
        foreach (var stack in battle.userPlayer != null ? battle.userPlayer.totalArmy : [])
        {
            SoakCoverage.Report("factions led", $"{stack.creature.metadata.faction}");
            ReportOnce("creatures led", stack.creature.metadata.className);
        }
    }

    private void Visit(string scene)
    {
        progress = (0, Time.unscaled);
        // Always measure in the city, because the number of objects differs between scenes.
        if (scene != "main" || !hasFought)
            return;
        // The median is less affected by other processes than the mean.
        frames.Sort();
        RunMessage.Send(RunMessageKind.Usage, ResourceUsage.Measure(frames[frames.Count / 2]).ToString());
        frames.Clear();
        hasFought = false;
    }
}
