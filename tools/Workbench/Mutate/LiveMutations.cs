namespace Hexbanner.Workbench;

/// <summary>Plays live battles with one mutated message in each, to the server or to a player.</summary>
internal sealed class LiveMutations(int seed) : IDisposable
{
    private const int Messages = 150;

    private readonly Random chance = new(seed);
    private LiveTable? table;

    public int tried { get; private set; }

    /// <param name="begin">Called with the name of the next step. Returns false when the time is over.</param>
    /// <returns>The errors, each with the mutation that caused it.</returns>
    public IEnumerable<string> Play(int battles, Func<string, bool> begin)
    {
        for (var left = battles; left > 0 && begin("a live battle"); left--)
            if (Play() is { } fault)
                yield return fault;
    }

    private string? Play()
    {
        var (mode, left, what) = (LiveModes.all[chance.Next(LiveModes.all.Length)], chance.Next(Messages), "nothing");
        var battle = new LiveBattle(table ??= new LiveTable(), mode, chance.Next(1_000_000), withVisuals: false)
        {
            change = text =>
            {
                if (IsBeforeBattle(text) || left-- != 0 || JValue.FromJson(text) is not { } message)
                    return text;
                var places = JsonMutation.FindPlaces(message).ToList();
                if (places.Count == 0)
                    return text;
                var mutation = new JsonMutation(
                    places[chance.Next(places.Count)], JsonMutation.changes.ElementAt(chance.Next(JsonMutation.changes.Count)));
                mutation.Apply(message);
                what = $"{mutation.Change} as \"{mutation.Place}\" of {text[..Math.Min(text.Length, 200)]}";
                return message.ToJson();
            },
        };
        tried++;
        var fault = battle.Play();
        table.errors.Clear();
        return fault is null ? null : $"{mode.Name}: {what}\n    {fault.ReplaceLineEndings("\n    ")}";
    }

    /// <summary>These messages aren't mutated, because the tool waits for them without a time-out.</summary>
    private static bool IsBeforeBattle(string text) =>
        text.Contains("\"c\":\"register", StringComparison.Ordinal) || text.Contains("\"c\":\"session\"", StringComparison.Ordinal);

    public void Dispose() => table?.Dispose();
}
