namespace Hexbanner.Studio;

/// <summary>Creates a figure from a recipe line.</summary>
public static class Creatures
{
    public static readonly IReadOnlyList<Recipe> Common = Load("creatures"), Heroes = Load("heroes"), Faces = Load("portraits");

    private static readonly Dictionary<string, Recipe> AllRecipes = Common.Concat(Heroes).Concat(Faces).ToDictionary(r => r.Name);

    private static List<Recipe> Load(string kind) => [.. RecipeFiles.Recipes($"figures/{kind}.txt").Select(Completed)];

    /// <summary>Adds keys that follow from other keys.</summary>
    private static Recipe Completed(Recipe recipe)
    {
        if (recipe["head"] is "lady" or "elflady")
            recipe.Default("build", "lady");
        if (recipe["hat"] == "greathelm")
            recipe.Default("covered", "");
        return recipe;
    }

    public static IEnumerable<Recipe> All => AllRecipes.Values;

    public static IEnumerable<string> Names => AllRecipes.Keys;

    public static Recipe Recipe(string name)
    {
        if (!AllRecipes.TryGetValue(name, out var recipe))
            throw RecipeError.Unknown("figure", name, Names);
        return recipe["who"] is { } other ? Recipe(other) : recipe;
    }

    public static Figure Make(string name) => Make(Recipe(name));

    public static Figure Make(Recipe recipe)
    {
        var figure = new Figure(recipe.Name, recipe.Plan)
        {
            Size = recipe.Number("size", 1),
            Lift = recipe.Number("lift", recipe.Plan == "ghost" ? 8 : 0)
        };
        var build = Proportions.Of(recipe.Plan, recipe["build"] == "lady");
        figure.ShadowWidth = 34 * build.Width + 6;
        switch (recipe.Plan)
        {
            case "beast" or "dragon" or "hydra" or "flyer" or "boulder": Beast(figure, recipe); break;
            case "rider" or "centaur": Mounted(figure, recipe, build); break;
            case "machine": Machine(figure, recipe, build); break;
            case "ghost": new Biped(figure, recipe, build).Add(0, -72, Biped.Stance.Grown); figure.ShadowWidth = 28; break;
            default: new Biped(figure, recipe, build).Add(0, 0, Biped.Stance.Standing); break;
        }
        return figure;
    }

    private static void Beast(Figure figure, Recipe recipe)
    {
        TextFigure.Add(figure, recipe["kind"] ?? recipe.Plan, recipe);
        figure.ShadowWidth = recipe.Plan switch { "dragon" => 74, "flyer" => 26, "boulder" => 36, _ => 60 };
    }

    private static void Mounted(Figure figure, Recipe recipe, Proportions build)
    {
        var centaur = recipe.Plan == "centaur";
        var mount = new Recipe(
            $"mount beast pal={recipe["pal"] ?? "neutral"} skin={recipe["mskin"] ?? "brown"} hairc={recipe["mhair"] ?? "black"} bridle");
        TextFigure.Add(figure, centaur ? "horsebody" : recipe["mount"] ?? "horse", mount);
        var seat = figure.Add(centaur ? "waist" : "saddle", "body", centaur ? 40 : -4, centaur ? -12 : -22, 0, centaur ? 50 : 55);
        ShapeBook.All.Draw(seat, "mount", seat.Name, centaur ? mount : recipe);
        new Biped(figure, recipe, build, "body", RiderDepth)
            .Add(centaur ? 40 : -4, centaur ? -24 : -26, centaur ? Biped.Stance.Grown : Biped.Stance.Riding);
        figure.ShadowWidth = 62;
    }

    /// <summary>Places the rider's far arm between the horse's body and neck, and everything else in front of the neck.</summary>
    private static int RiderDepth(int z) => z < 20 ? 51 : z < 58 ? 56 : z < 60 ? z + 8 : z + 10;

    private static void Machine(Figure figure, Recipe recipe, Proportions build)
    {
        TextFigure.Add(figure, recipe["kind"] ?? "cannon", recipe);
        new Biped(figure, recipe, build.Times(.82f), depth: z => z - 100).Add(-66, 0, Biped.Stance.Standing);
        figure.ShadowWidth = 66;
    }
}
