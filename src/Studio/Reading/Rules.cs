namespace Hexbanner.Studio;

/// <summary>Validates the value of a recipe's key.</summary>
public delegate void Rule(string key, string value);

public static class Rules
{
    public static Rule Any => (_, _) => { };

    public static Rule Number => (key, value) =>
    {
        if (!float.TryParse(value, out _))
            throw new RecipeError($"{key}=\"{value}\"; allowed: a number");
    };

    public static Rule Colour => (_, value) => Palette.Word(value);

    public static Rule Words(params string[] allowed) => Words(() => allowed);

    public static Rule Words(Func<IEnumerable<string>> allowed) => (key, value) =>
    {
        if (!allowed().Contains(value))
            throw RecipeError.Unknown(key, value, allowed());
    };

    /// <summary>Accepts the names of shape book entries of these kinds.</summary>
    public static Rule Drawn(params string[] kinds) => Words(() => kinds.SelectMany(ShapeBook.All.Names));

    public static void Check(Recipe recipe, IReadOnlyDictionary<string, Rule> keys)
    {
        foreach (var (key, value) in recipe.Values)
            (keys.TryGetValue(key, out var rule) ? rule : throw RecipeError.Unknown("key", key, keys.Keys))(key, value);
    }
}
