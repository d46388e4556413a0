namespace Hexbanner;

/// <summary>The classes that data files can refer to.</summary>
internal static class ContentClasses
{
    private static readonly Lazy<Dictionary<string, Type>> components = new(() =>
        typeof(ContentClasses).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, IsNested: false } && type.IsSubclassOf(typeof(Component)))
            .ToDictionary(type => type.Name));

    /// <summary>The component class with this name.</summary>
    public static Type? Find(string name) => components.Value.GetValueOrDefault(name);

    /// <summary>The folder of the templates to which a string in a field of this type refers.</summary>
    public static string? FolderOf(Type type)
    {
        if (type == typeof(CreatureMetadata) || type == typeof(Creature))
            return "Creatures";
        if (type == typeof(Item))
            return "Items";
        return type.IsAssignableTo(typeof(CraftingRecipe)) ? "Recipes" : null;
    }
}
