namespace Hexbanner.Studio;

/// <summary>
/// A named animation of a creature: one motion, or two layers for a mount and its rider. The labels are those of the first layer
/// that has any.
/// </summary>
public sealed record Clip(string Name, IReadOnlyList<Motion> Layers)
{
    /// <summary>Defines the duration: a non-looping motion determines the length of a looping one.</summary>
    private Motion Leading => Layers.FirstOrDefault(l => !l.Loop) ?? Layers[0];

    public float Seconds => Leading.Seconds;
    public bool Loop => Leading.Loop;
    public IReadOnlyList<(float Time, string Name)> Labels => Layers.Select(l => l.Labels).FirstOrDefault(l => l.Count > 0) ?? [];

    public Pose At(float time, Figure figure)
    {
        var pose = Layers[0].At(time, figure);
        foreach (var layer in Layers.Skip(1))
        {
            var over = layer.At(time, figure);
            foreach (var key in over.Keys)
                pose[key] += over[key];
            pose.Face = over.Face;
        }
        return pose;
    }
}

/// <summary>Maps the clip names of creatures to motions, from clips.txt.</summary>
public static class Clips
{
    private static readonly Dictionary<string, Motion> Motions =
        RecipeFiles.Lines("figures/motions.txt").Select(Motion.Read).ToDictionary(m => m.Name);
    private static readonly ILookup<string, RecipeLine> Sections =
        RecipeFiles.Sections("figures/clips.txt").SelectMany(s => s.Lines, (s, line) => (s.Name, line))
        .ToLookup(s => s.Name, s => s.line);

    private static readonly Dictionary<string, string> FallbackPlans = new()
    {
        ["small"] = "biped",
        ["stout"] = "biped",
        ["robed"] = "biped",
        ["ghost"] = "biped",
        ["brute"] = "biped",
        ["giant"] = "brute",
        ["rider"] = "biped",
        ["centaur"] = "biped",
        ["machine"] = "biped",
        ["dragon"] = "beast",
        ["hydra"] = "beast",
        ["flyer"] = "beast",
        ["boulder"] = "beast",
    };

    public static IEnumerable<Motion> AllMotions => Motions.Values;

    public static Motion FindMotion(string name) =>
        Motions.TryGetValue(name, out var motion) ? motion : throw RecipeError.Unknown("motion", name, Motions.Keys);

    public static List<Clip> Of(Recipe recipe)
    {
        var lines = new Dictionary<string, RecipeLine>();
        foreach (var section in new[] { recipe.Name, recipe.Plan, "all" })
            foreach (var line in Sections[section])
                lines.TryAdd(line.Words[0], line);
        return [.. lines.Values.Select(line =>
            line.Read(() => Read(line.Words, recipe), "clip motion, or clip motion+motion for a mount and its rider"))];
    }

    private static Clip Read(string[] words, Recipe recipe) =>
        new(words[0], [.. words[1].Split('+').Select(word => Find(word, recipe))]);

    private static Motion Find(string word, Recipe recipe)
    {
        if (word == "attack")
            word = Attack(recipe);
        // Figures with a bow or a shield in the hand don't wave, because it would cross the face.
        if (word == "rare" && recipe.Has("off"))
            word = "lookout";
        if (word.Contains('.') && Motions.TryGetValue(word, out var motion))
            return motion;
        for (var plan = recipe.Plan; plan != null; plan = FallbackPlans.GetValueOrDefault(plan))
            if (Motions.TryGetValue($"{plan}.{word}", out motion))
                return motion;
        throw RecipeError.Unknown("motion", word, Motions.Keys);
    }

    /// <summary>Ranged figures shoot; others attack with the object in the near hand, or with the fist.</summary>
    private static string Attack(Recipe recipe)
    {
        var weapon = recipe["off"] is "bow" or "longbow" or "xbow" or "pistol" ? recipe["off"] : recipe["main"];
        return Sections["motions"]
            .Select(line => line.Words).FirstOrDefault(words => words.Skip(1).Contains(weapon))?[0] ?? "punch";
    }
}
