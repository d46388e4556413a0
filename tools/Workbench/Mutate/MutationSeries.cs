namespace Hexbanner.Workbench;

/// <summary>Opens one popup after the other, each several times with different mutations.</summary>
internal sealed class MutationSeries(MutatedGame game, int seed)
{
    private readonly Random chance = new(seed);

    /// <summary>The number of mutated replies by action.</summary>
    private readonly SortedDictionary<string, int> tried = new(StringComparer.Ordinal);

    public int repliesTried => tried.Values.Sum();

    public IEnumerable<string> actions => tried.Keys;

    /// <param name="replies">The number of mutated replies, unless <paramref name="begin"/> returns false before.</param>
    /// <param name="requests">The number of mutated requests for each action.</param>
    /// <param name="begin">Called with the name of the next step. Returns false when the time is over.</param>
    /// <returns>The errors, each with the mutation that caused it.</returns>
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
            // Prefer actions that were mutated least, because only few popups use them.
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

    /// <summary>Chooses a mutation, mostly outside of the long status that is the same in every reply.</summary>
    private JsonMutation Draw(SortedSet<string> places)
    {
        var own = places.Where(place => !place.StartsWith("status.", StringComparison.Ordinal)).ToList();
        var place = chance.Next(6) == 0 || own.Count == 0 ? places.ElementAt(chance.Next(places.Count)) : own[chance.Next(own.Count)];
        return chance.Next(40) == 0 ? JsonMutation.BrokenBytes
            : new JsonMutation(place, JsonMutation.changes.ElementAt(chance.Next(JsonMutation.changes.Count)));
    }
}
