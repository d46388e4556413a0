namespace Hexbanner.Workbench;

/// <summary>What the player has met in an evening, and how often: one without faults is only worth as much as that.</summary>
internal sealed class Sights
{
    /// <summary>Of more, only their number is of interest.</summary>
    private const int MostNames = 50;

    private readonly SortedDictionary<string, SortedDictionary<string, int>> subjects = new(StringComparer.Ordinal);

    public static void Tell(string subject, string name) => News.Tell(NewsKind.Saw, $"{subject}: {name}");

    public void Add(string told)
    {
        if (told.Split(": ", 2) is not [var subject, var name])
            return;
        if (!subjects.TryGetValue(subject, out var names))
            subjects[subject] = names = new(StringComparer.Ordinal);
        names[name] = names.GetValueOrDefault(name) + 1;
    }

    public void Print()
    {
        foreach (var (subject, names) in subjects)
            Console.WriteLine($"{subject}: " + (names.Count > MostNames
                ? $"{names.Count} kinds"
                : string.Join(", ", names.Select(seen => $"{seen.Key} ({seen.Value})"))));
    }
}
