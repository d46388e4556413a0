namespace Hexbanner.Workbench;

/// <summary>Counts what the scripted player has encountered, to judge how much a run without errors means.</summary>
internal sealed class SoakCoverage
{
    /// <summary>For more names than this, only their number is printed.</summary>
    private const int MaxNames = 50;

    private readonly SortedDictionary<string, SortedDictionary<string, int>> subjects = new(StringComparer.Ordinal);

    public static void Report(string subject, string name) => RunMessage.Send(RunMessageKind.Met, $"{subject}: {name}");

    public void Add(string entry)
    {
        if (entry.Split(": ", 2) is not [var subject, var name])
            return;
        if (!subjects.TryGetValue(subject, out var names))
            subjects[subject] = names = new(StringComparer.Ordinal);
        names[name] = names.GetValueOrDefault(name) + 1;
    }

    public void Print()
    {
        foreach (var (subject, names) in subjects)
            Console.WriteLine($"{subject}: " + (names.Count > MaxNames
                ? $"{names.Count} kinds"
                : string.Join(", ", names.Select(seen => $"{seen.Key} ({seen.Value})"))));
    }
}
