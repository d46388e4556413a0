namespace Hexbanner.Workbench;

/// <summary>Opens one window after the other, each again and again with another wrong value.</summary>
internal sealed class MutationSeries(MutatedGame game, int seed)
{
    private readonly Random chance = new(seed);

    /// <summary>How often each action has had a wrong reply.</summary>
    private readonly SortedDictionary<string, int> tried = new(StringComparer.Ordinal);

    public int repliesTried => tried.Values.Sum();

    public IEnumerable<string> actions => tried.Keys;

    /// <param name="replies">So many wrong replies, unless <paramref name="begin"/> ends it.</param>
    /// <param name="requests">So many wrong requests to each action that is asked.</param>
    /// <param name="begin">Hears what comes next. False when there is no more time.</param>
    /// <returns>What went wrong, with the value that caused it.</returns>
    public IEnumerable<string> Visit(string stop, int replies, int requests, Func<string, bool> begin)
    {
        var usual = $"{stop} without a wrong reply";
        if (!begin(usual))
            yield break;
        var heard = game.Listen(stop, requests, out var faults);
        foreach (var fault in faults)
            yield return Describe(usual, fault);
        if (faults.Count > 0)
            yield break;
        for (var left = heard.Count > 0 ? replies : 0; left > 0; left--)
        {
            // What few windows ask comes first.
            var (action, places) = heard.MinBy(reply => tried.GetValueOrDefault(reply.Key));
            var mutation = Draw(places);
            var what = $"{stop}: {mutation.Change} as \"{mutation.Place}\" of {action}";
            if (!begin(what))
                yield break;
            tried[action] = tried.GetValueOrDefault(action) + 1;
            foreach (var fault in game.Try(stop, action, mutation).Distinct())
                yield return Describe(what, fault);
        }
    }

    private static string Describe(string what, string fault) => $"{what}\n    {fault.ReplaceLineEndings("\n    ")}";

    /// <summary>Every reply has the same long status, so most changes are made in what only this one has.</summary>
    private JsonMutation Draw(SortedSet<string> places)
    {
        var own = places.Where(place => !place.StartsWith("status.", StringComparison.Ordinal)).ToList();
        var place = chance.Next(6) == 0 || own.Count == 0 ? places.ElementAt(chance.Next(places.Count)) : own[chance.Next(own.Count)];
        return chance.Next(40) == 0 ? JsonMutation.BrokenBytes
            : new JsonMutation(place, JsonMutation.changes.ElementAt(chance.Next(JsonMutation.changes.Count)));
    }
}
