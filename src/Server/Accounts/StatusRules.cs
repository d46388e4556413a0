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
        var season = Calendar.Season(call);
        var fromLevel = rules.Array("varsByLevel")!.Select(row => row.Int("fromLevel"))
            .Where(level => level <= call.Account.Level).DefaultIfEmpty().Max();
        status["vars"] = call.Server.Rules.Merge("vars", season, fromLevel, () => MakeVars(call.Server.Rules, season, fromLevel));
    }

    private static JObject MakeVars(Rules files, Period season, int level)
    {
        var rules = files["status"];
        var vars = Copy(files["vars"]);
        foreach (var row in rules.Array("varsByLevel")!)
            if (row.Int("fromLevel") <= level)
                Merge(vars, row.Object("vars")!);
        Merge(vars, season.EntryOf(rules.Object("seasons").Array("cycle")!).Object("vars")!);
        vars["currentSeason"] = season.Id;
        return vars;
    }

    /// <summary>Merges the changes recursively. Objects inside the target are copied first, because the rules own them.</summary>
    private static void Merge(JObject target, JObject changes)
    {
        foreach (var (key, value) in changes)
            if (value is JObject inner && target.Value(key) is JObject outer)
            {
                var copy = Copy(outer);
                Merge(copy, inner);
                target[key] = copy;
            }
            else
                target[key] = value;
    }

    private static JObject Copy(JObject original) => new JObject(original.Count).AppendExtra(original)!;
}
