namespace Hexbanner;

/// <summary>The classes of the game as data files know them.</summary>
internal static class ContentClasses
{
    private static readonly Lazy<Dictionary<string, Type>> components = new(() =>
        typeof(ContentClasses).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, IsNested: false } && type.IsSubclassOf(typeof(Component)))
            .ToDictionary(type => type.Name));

    /// <summary>The component class of a name.</summary>
    public static Type? Find(string name) => components.Value.GetValueOrDefault(name);

    /// <summary>Where the templates are that a text names in a field of this type.</summary>
    public static string? FolderOf(Type type)
    {
        if (type == typeof(CreatureMetadata) || type == typeof(Creature))
            return "Creatures";
        if (type == typeof(Item))
            return "Items";
        return type.IsAssignableTo(typeof(CraftingRecipe)) ? "Recipes" : null;
    }
}
