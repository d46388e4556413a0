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
        "variables.odrNonDisturb", "worldMapData.heroNode", "worldMapData.heroNodePrev",
    ];

    /// <summary>The end of an offer is counted down, and comes out a little different with each look.</summary>
    private static readonly Regex countdowns = new("\"endsOn\":\"[^\"]*\",?");

    private readonly FileStorage files = new(App.saveFolder);
    private HashSet<(string Key, string Value)> unsaved = [];
    private (int Level, int Experience, int Gold, int Diamonds)? told;
    private bool isSettled;
    private int frames;
    private int watchedFrame = -1;

    public SaveWatch()
    {
        Player.current.onGoldChanged.AddListener(TellAtOnce);
        Player.current.onDiamondsChanged.AddListener(TellAtOnce);
        Player.current.onXPChanged.AddListener(TellAtOnce);
        Player.current.onLevelChanged.AddListener(TellAtOnce);
    }

    /// <summary>To be called after every frame in which the player is the evening's own.</summary>
    public void Step()
    {
        if (!Player.current.hasContent)
            return;
        watchedFrame = Time.frameCount;
        if (told != Owned(Player.current))
        {
            Tell(Player.current);
            told = Owned(Player.current);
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
    }

    /// <summary>A save may follow at once, and the end right after it.</summary>
    private void TellAtOnce(Player player)
    {
        if (Time.frameCount != watchedFrame + 1)
            return;
        Tell(player);
        // It may have been the first frame of a detour, after which he is who he was.
        told = null;
    }

    private static (int, int, int, int) Owned(Player player) => (player.level, player.xp, player.gold, player.diamonds);

    private static void Tell(Player player) =>
        News.Tell(NewsKind.Owns, $"level {player.level}, {player.xp} experience, {player.gold} gold, {player.diamonds} diamonds");

    /// <summary>Clocks differ at every look, and what has just changed differs once. The rest was forgotten.</summary>
    private void LookIntoSave()
    {
        // A new game without an account has nothing yet that could be lost.
        if (!Player.current.isOnline)
            return;
        var differing = Entries(Player.current.WriteJson()).Except(Entries(ReadSave()))
            .Where(entry => !patient.Contains(entry.Key)).ToHashSet();
        foreach (var (key, value) in differing.Intersect(unsaved))
            Log.ErrorOnce($"\"{key}\" of the player has changed to {value} in \"{Scenes.current}\", and is not saved.");
        unsaved = differing;
    }

    /// <summary>What has little in common one by one: the variables, and the nodes of the map with their events.</summary>
    private static IEnumerable<(string Key, string Value)> Entries(JObject? save, string path = "") => (save ?? new JObject())
        .SelectMany(entry => entry.Value is JObject inner && (path != "" || entry.Key is "variables" or "worldMapData")
            ? Entries(inner, $"{path}{entry.Key}.")
            : [(path + entry.Key, countdowns.Replace(entry.Value?.ToJson() ?? "", ""))]);

    private JObject? ReadSave()
    {
        if (Directory.EnumerateFiles(App.saveFolder, "*-Full.dat").FirstOrDefault() is not { } file)
            return null;
        using var read = files.Read(Path.GetFileNameWithoutExtension(file));
        return JValue.ReadJson(read.Data!).Object("save");
    }
}
