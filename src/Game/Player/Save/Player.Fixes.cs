namespace Hexbanner;

/// <summary>
/// Migrates saves of older versions in place. Each fix converts a document to the version of its number.
/// </summary>
public sealed partial class Player
{
    private static readonly (int number, Action<JObject> run)[] fixes =
    [
        (1, RunFixes1), (2, RunFixes2), (4, RunFixes4), (5, RunFixes5), (6, RunFixes6), (7, RunFixes7), (8, RunFixes8),
        (9, RunFixes9), (10, RunFixes10), (11, RunFixes11), (12, RunFixes12), (13, RunFixes13), (14, RunFixes14),
        (15, RunFixes15), (16, RunFixes16), (17, RunFixes17), (19, RunFixes19), (20, RunFixes20), (21, RunFixes21),
        (34, RunFixes34), (39, RunFixes39), (40, RunFixes40), (41, RunFixes41), (49, RunFixes49), (53, RunFixes53),
        (54, RunFixes54), (57, RunFixes57),
    ];

    public static void RunFixes(JObject json)
    {
        var version = json.Int("version");
        foreach (var (number, run) in fixes)
            // These two fixes were added one version late.
            if (number > version || (number == version && version is 8 or 13))
                run(json);
    }

    /// <summary>Adds the number of the map to the names of its nodes.</summary>
    public static void RunFixes1(JObject json)
    {
        if (json.Object("worldMapData").Object("nodes") is not { } nodes)
            return;
        foreach (var old in (string[])
        [
            "0", "1", "2", "2_s1", "3", "4", "4_s1", "5", "5_s1", "7", "8", "8_1", "8_2_dungeon", "9", "9_1_dungeon", "10",
            "10_1", "10_2_dungeon", "11", "12",
        ])
            Rename(nodes, old, "1_" + old);
        Rename(nodes, "2_10_m1", "3_0_m1");
        Log.Info("fixes 1 run");

        static void Rename(JObject nodes, string old, string name)
        {
            if (nodes.Value(old) is not JObject node)
                return;
            nodes.Remove(old);
            nodes[name] = node;
        }
    }

    /// <summary>Renames the time of the save, and converts it to UTC.</summary>
    public static void RunFixes2(JObject json)
    {
        if (json.DateTimeUtc("timestamp") is { Ticks: > 0 } time)
            json["timestampUtc"] = time;
        json.Remove("timestamp");
        Log.Info("fixes 2 run");
    }

    public static void RunFixes5(JObject json) => json.Object("variables")?.Remove("seeds");

    /// <summary>Moves the data of won duels.</summary>
    public static void RunFixes9(JObject json)
    {
        var duels = json.EnsureObject("duels")!;
        if (json.Value("winDuels") is JObject old)
        {
            if (old.ContainsKey("countWin"))
                duels.TryAdd("winCount", old["countWin"]);
            if (old.ContainsKey("time"))
                duels.TryAdd("winTime", old["time"]);
        }
        json.Remove("winDuels");
    }

    /// <summary>Converts the common timer of the tasks to one for each task.</summary>
    public static void RunFixes16(JObject json)
    {
        if (json.Object("task") is { } record && record.Value("tasks") is JArray tasks)
            record["timeTask"] = Enumerable.Repeat(record.Value("timeTask") ?? 0, tasks.Count).ToJArray();
    }

    /// <summary>Adds the sources of creatures: existing ones count as from chests.</summary>
    public static void RunFixes41(JObject json)
    {
        foreach (var unit in Records(json, "unitsAvailable"))
        {
            unit["amountChest"] = unit.Int("amount");
            foreach (var source in (string[])["amountRefill", "amountShop", "amountOffer", "amountGift"])
                unit[source] = 0;
        }
    }

    /// <summary>Splits the fury bonus into one for each map.</summary>
    public static void RunFixes54(JObject json)
    {
        json["volcanoWinStreak"] = json["sandWinStreak"] = json.Int("campaignWinStreak", NoFury);
        json["timeLastVolcanoWin"] = json["timeLastSandWin"] = json.Float("timeLastCampaignWin");
    }

    private static IEnumerable<JObject> Records(JObject json, string key) => json.Array(key)?.OfType<JObject>() ?? [];
}
