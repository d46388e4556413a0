namespace Hexbanner.Server;

internal static class StatusRules
{
    /// <summary>
    /// Adds game values that the server can change without a client update: global ones, by hero level, and those of the season.
    /// </summary>
    [Status]
    private static void Add(Call call, JObject status)
    {
        var rules = call.Server.Rules["status"];
        foreach (var (key, value) in rules.Object("status")!)
            status[key] = Growth.Resolve(call, value);
        var vars = call.Server.Rules["vars"];
        foreach (var row in rules.Array("varsByLevel")!)
            if (row.Int("fromLevel") <= call.Account.Level)
                vars = Merge(vars, row.Object("vars")!);
        var season = Calendar.Season(call);
        vars = Merge(vars, season.EntryOf(rules.Object("seasons").Array("cycle")!).Object("vars")!);
        vars["currentSeason"] = season.Id;
        status["vars"] = vars;
    }

    /// <summary>Returns a copy in which the changes are merged recursively.</summary>
    private static JObject Merge(JObject known, JObject changes)
    {
        var merged = new JObject(known.Count).AppendExtra(known)!;
        foreach (var (key, value) in changes)
            merged[key] = value is JObject inner && merged.Value(key) is JObject outer ? Merge(outer, inner) : value;
        return merged;
    }
}
