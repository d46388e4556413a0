using System.Text.RegularExpressions;

namespace Hexbanner.Workbench;

/// <summary>
/// Checks that the game could be killed at any moment. It reports the player's state, which is compared after the next start, and
/// finds changes that nobody saves.
/// </summary>
internal sealed class SaveWatch
{
    private const int FramesBetweenChecks = 4 * Time.StepsPerSecond;

    /// <summary>
    /// Keys that don't have to be saved at once, because they regenerate, only count something, or are easily restored by the
    /// player.
    /// </summary>
    private static readonly string[] deferrable =
    [
        "runes", "chests", "autobattleFree", "allFreeAutobattleAttempts", "logCounter", "seenUnits", "currentPreset",
        "currentEquipPreset", "mainEquipPreset", "duelPreset", "bossPreset", "variables.odrNonDisturb", "variables.offerRegistration",
        "lastReadTextMessageId", "timeWatchingBoss", "mainevent", "onlineArenaId", "chestToCollect", "watchedEventmainId", "isGlobalTop",
        "worldMapData.heroNode", "worldMapData.heroNodePrev",
    ];

    /// <summary>
    /// Parts of values that are ignored: <c>endsOn</c> of offers is calculated from a timer and differs slightly, their
    /// <c>lastShowTime</c> may be lost, and cooldowns of enchanted items end without a save.
    /// </summary>
    private static readonly Regex ignoredParts = new("\"(endsOn|lastShowTime)\":\"[^\"]*\",?|,\"enchant\":\\{.*?\\}\\}");

    private HashSet<(string Key, string Value)> unsaved = [];
    private string reported = "";
    private bool isSettled, isSaved;
    private DateTime? writtenOn;
    private int frames;

    private readonly Ledger ledger;

    public SaveWatch(InProcessServer world, Func<bool> isPaused) => ledger = Ledger.Open(world, isPaused, ReportSaved);

    /// <summary>Call it after every frame, except while an example is shown.</summary>
    public void Step()
    {
        if (!Player.current.hasContent)
            return;
        // A save is on disk by the end of its frame, however long the server takes. The date of the file shows whether it was
        // really a save, because the player is also serialized for other purposes.
        if (isSaved && writtenOn != (writtenOn = SavedPlayer.file?.LastWriteTimeUtc))
            RunMessage.Send(RunMessageKind.Saved);
        isSaved = false;
        ledger.Step();
        if (reported != ledger.owned)
        {
            Report(ledger.owned);
            isSettled = false;
        }
        frames++;
        // A save was requested, and the screen makes it when it is idle. Until then, the next run may start with the old state.
        if (Player.current.shouldSave)
            return;
        if (!isSettled)
            RunMessage.Send(RunMessageKind.Saved);
        isSettled = true;
        if (frames % FramesBetweenChecks == 0)
            FindUnsavedChanges();
        isSaved = false;
    }

    private void ReportSaved(string state)
    {
        Report(state);
        isSaved = true;
    }

    private void Report(string state)
    {
        RunMessage.Send(RunMessageKind.State, state);
        reported = state;
    }

    /// <summary>Reports values that differ from the save in two consecutive checks. Timers have changed again by then.</summary>
    private void FindUnsavedChanges()
    {
        // A new game isn't saved before it has an account, and a temporary faction isn't saved before the own one is restored.
        if (!Player.current.isOnline || Player.current.freezedFaction != CreatureFaction.Unknown)
            return;
        var saved = List(SavedPlayer.Read()).ToDictionary();
        var differing = List(Player.current.WriteJson()).Where(entry => saved.GetValueOrDefault(entry.Key) != entry.Value)
            .Where(entry => !deferrable.Contains(entry.Key)).ToHashSet();
        foreach (var (key, value) in differing.Intersect(unsaved))
        {
            var change = SavedPlayer.Compare(saved.GetValueOrDefault(key, ""), value);
            var popups = string.Join(", ", EngineObject.FindObjectsOfType<Popup>().Select(open => open.GetType().Name));
            Log.ErrorOnce($"\"{key}\" of the player has changed {change} in \"{Scenes.current}\" with {popups}, and is not saved.");
        }
        unsaved = differing;
    }

    private static IEnumerable<(string Key, string Value)> List(JObject? save) =>
        SavedPlayer.List(save).Select(entry => (entry.Key, ignoredParts.Replace(entry.Value, "")));
}
