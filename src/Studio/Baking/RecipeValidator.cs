namespace Hexbanner.Studio;

/// <summary>Validates all recipes, including those that no image uses yet.</summary>
internal static class RecipeValidator
{
    private static readonly string[] Whole = ["x", "y", "rot", "squash", "turn", "fade", "thing"];

    public static IEnumerable<Action> Jobs() =>
        [.. ReadBook(), .. Creatures.All.Select(r => (Action)(() => FigureRules.Check(r))), ReadPoses];

    private static IEnumerable<Action> ReadBook()
    {
        foreach (var (kind, name, lines) in ShapeBook.All.Entries)
            if (kind is not ("points" or "figure"))
                yield return () =>
                    lines.Where(l => !ShapeBook.IsAnchor(l))
                        .ToList().ForEach(l => ShapeBook.All.DrawLine(new Picture(), l, new Recipe($"{name} {kind}")));
    }

    /// <summary>A pose may only refer to parts that exist in some figure.</summary>
    private static void ReadPoses()
    {
        // Reads the figures first, so that their errors are reported as such and not as unknown parts in poses.
        foreach (var recipe in Creatures.All)
            FigureRules.Check(recipe);
        var parts = Creatures.All.Where(r => r.Plan != "of")
            .SelectMany(r => Creatures.Make(r).Parts).Select(p => p.Name).Concat(Whole).ToHashSet();
        foreach (var motion in Clips.AllMotions)
            foreach (var part in motion.Keys.SelectMany(k => k.Pose.Keys).Select(k => k.EndsWith(".s") ? k[..^2] : k))
                if (!parts.Contains(part))
                    throw new RecipeError(
                        $"no part \"{part}\"; allowed: {string.Join(", ", parts.Where(p => !p.Contains('.')).Order(StringComparer.Ordinal))}")
                    { Line = motion.Line };
    }
}
