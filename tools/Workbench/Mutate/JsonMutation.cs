namespace Hexbanner.Workbench;

/// <summary>A mutation that replaces one value of a JSON document by an invalid one.</summary>
/// <param name="Place">The path of the value, such as "result.items.0.id".</param>
/// <param name="Change">One of <see cref="changes"/>.</param>
public sealed record JsonMutation(string Place, string Change)
{
    /// <summary>Only the first elements of a list are mutated.</summary>
    private const int MaxElements = 2;

    private const string Missing = "missing";
    private const string Repeated = "repeated";
    private const int Repetitions = 50_000;

    /// <summary>Replaces the reply by bytes that aren't valid UTF-8.</summary>
    public static readonly JsonMutation BrokenBytes = new("", "broken bytes");

    private static readonly Dictionary<string, Func<JValue?>> values = new()
    {
        [Missing] = () => null,
        ["null"] = () => null,
        ["text"] = () => "x",
        ["empty text"] = () => "",
        ["long text"] = () => new string('W', 20_000),
        ["half a character"] = () => "a\uD800b\0",
        ["zero"] = () => 0,
        ["negative number"] = () => -1,
        ["largest number"] = () => int.MaxValue,
        ["too large a number"] = () => long.MaxValue,
        ["astronomic number"] = () => 1e300,
        ["empty list"] = () => new JArray(),
        ["list of null"] = () => new JArray { null },
        ["empty object"] = () => new JObject(),
        ["other object"] = () => new JObject { ["x"] = new JObject() },
        ["deep nesting"] = () => Nest(200),
    };

    public static IReadOnlyCollection<string> changes => values.Keys;

    /// <summary>
    /// Includes values of megabytes, which only the server has to expect. Some changes are listed twice, so that they are drawn more
    /// often.
    /// </summary>
    public static IReadOnlyList<string> changesOfRequests { get; } = [.. values.Keys, Repeated, Repeated, "largest number", "astronomic number"];

    /// <summary>The paths of all values in a document.</summary>
    public static IEnumerable<string> FindPlaces(JValue? document, string path = "")
    {
        var children = document switch
        {
            JObject map => map.Select(entry => (entry.Key, entry.Value)),
            JArray list => list.Take(MaxElements).Select((value, index) => ($"{index}", value)),
            _ => [],
        };
        foreach (var (name, value) in children)
        {
            yield return path + name;
            foreach (var inner in FindPlaces(value, $"{path}{name}."))
                yield return inner;
        }
    }

    /// <summary>False if the document has no value at this path.</summary>
    public bool Apply(JValue? document)
    {
        var names = Place.Split('.');
        foreach (var name in names[..^1])
            document = Find(document, name);
        var last = names[^1];
        var change = Change == Repeated ? () => Repeat(Find(document, last)) : values[Change];
        switch (document)
        {
            case JObject map when map.ContainsKey(last) && Change == Missing:
                return map.Remove(last);
            case JObject map when map.ContainsKey(last):
                map[last] = change();
                return true;
            case JArray list when int.Parse(last) is var index && index < list.Count:
                if (Change == Missing)
                    list.RemoveAt(index);
                else
                    list[index] = change();
                return true;
            default:
                return false;
        }
    }

    private static JValue? Find(JValue? parent, string name) => parent switch
    {
        JObject map => map.Value(name),
        JArray list when int.Parse(name) is var index && index < list.Count => list[index],
        _ => null,
    };

    /// <summary>A long list of the same element, or a long text.</summary>
    private static JValue Repeat(JValue? value) => value switch
    {
        JString text => new string('W', Repetitions) + text,
        JArray { Count: > 0 } list => Enumerable.Repeat(list[0], Repetitions).ToJArray(),
        _ => Enumerable.Repeat(value, Repetitions).ToJArray(),
    };

    private static JArray Nest(int depth)
    {
        var nested = new JArray();
        for (var i = 1; i < depth; i++)
            nested = [nested];
        return nested;
    }
}
