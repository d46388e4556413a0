using System.Text.RegularExpressions;

namespace Hexbanner.Workbench;

/// <summary>
/// Sees to it that the game could end at any moment. It tells the evening what the player owns, to be compared after the
/// next start, and looks into the save for whatever else has changed and was not written.
/// </summary>
internal sealed class SaveWatch
{
    private const int FramesBetweenLooks = 4 * Time.StepsPerSecond;

    /// <summary>
    /// What time brings back, what only counts, and what a tap or a walk restores: these may wait for the next save.
    /// </summary>
    private static readonly string[] patient =
    [
        "runes", "chests", "autobattleFree", "allFreeAutobattleAttempts", "logCounter", "seenUnits", "currentPreset",
        "variables.odrNonDisturb", "variables.offerRegistration", "lastReadTextMessageId", "timeWatchingBoss", "mainevent",
        "onlineArenaId", "chestToCollect", "worldMapData.heroNode", "worldMapData.heroNodePrev",
    ];

    /// <summary>
    /// The end of an offer is counted down, and comes out a little different with each look. When it was last shown may be
    /// forgotten.
    /// </summary>
    private static readonly Regex datesOfOffers = new("\"(endsOn|lastShowTime)\":\"[^\"]*\",?");

    private readonly FileStorage files = new(App.saveFolder);
    private HashSet<(string Key, string Value)> unsaved = [];
    private string told = "";
    private bool isSettled, isSaved;
    private DateTime? writtenOn;
    private int frames;

    private readonly Ledger ledger;

    public SaveWatch(OwnWorld world, Func<bool> isPaused) => ledger = Ledger.Open(world, isPaused, TellSaved);

    /// <summary>To be called after every frame in which the player is the evening's own.</summary>
    public void Step()
    {
        if (!Player.current.hasContent)
            return;
        // The files have it by the end of the frame, however long the server takes. Registering describes the player too, but
        // only to the server.
        if (isSaved && writtenOn != (writtenOn = FindSave()?.LastWriteTimeUtc))
            News.Tell(NewsKind.Settled);
        isSaved = false;
        ledger.Step();
        if (told != ledger.owned)
        {
            Tell(ledger.owned);
            isSettled = false;
        }
        frames++;
        // The screens save when nothing else goes on. Until then the game may end with what was there before.
        if (Player.current.shouldSave)
            return;
        if (!isSettled)
            News.Tell(NewsKind.Settled);
        isSettled = true;
        if (frames % FramesBetweenLooks == 0)
            LookIntoSave();
        isSaved = false;
    }

    private void TellSaved(string owned)
    {
        Tell(owned);
        isSaved = true;
    }

    private void Tell(string owned)
    {
        News.Tell(NewsKind.Owns, owned);
        told = owned;
    }

    /// <summary>Clocks differ at every look, and what has just changed differs once. The rest was forgotten.</summary>
    private void LookIntoSave()
    {
        // A new game without an account has nothing yet that could be lost.
        if (!Player.current.isOnline)
            return;
        var differing = Entries(Player.current.WriteJson()).Except(Entries(ReadSave()))
            .Where(entry => !patient.Contains(entry.Key)).ToHashSet();
        foreach (var (key, value) in differing.Intersect(unsaved))
            Log.ErrorOnce($"\"{key}\" of the player has changed to {value} in \"{Scenes.current}\" with "
                + $"{string.Join(", ", EngineObject.FindObjectsOfType<Popup>().Select(open => open.GetType().Name))}, and is not saved.");
        unsaved = differing;
    }

    /// <summary>What has little in common one by one: the variables, and the nodes of the map with their events.</summary>
    private static IEnumerable<(string Key, string Value)> Entries(JObject? save, string path = "") => (save ?? new JObject())
        .SelectMany(entry => entry.Value is JObject inner && (path != "" || entry.Key is "variables" or "worldMapData")
            ? Entries(inner, $"{path}{entry.Key}.")
            : [(path + entry.Key, datesOfOffers.Replace(entry.Value?.ToJson() ?? "", ""))]);

    private static FileInfo? FindSave() => new DirectoryInfo(App.saveFolder).EnumerateFiles("*-Full.dat").FirstOrDefault();

    private JObject? ReadSave()
    {
        if (FindSave() is not { } file)
            return null;
        using var read = files.Read(Path.GetFileNameWithoutExtension(file.Name));
        return JValue.ReadJson(read.Data!).Object("save");
    }
}
