namespace Hexbanner;

/// <summary>
/// Makes templates of the data files: a creature in "creatures/knights.json" becomes "Creatures/Footman". The
/// files are read once, and each copy of a template is made anew from what they say.
/// </summary>
public static class ContentLibrary
{
    /// <summary>The kind of picture that creatures have: it is chosen with the host, not by their data.</summary>
    public static Type creatureClass { get; set; } = typeof(Creature);

    /// <summary>Reads all definitions. A fault in a file is an error in the log, and the file is left out.</summary>
    public static void Register()
    {
        Read("creatures", "Creatures", typeof(CreatureDefinition));
        Read("spells", "Spells", typeof(Spell));
        Read("items", "Items", typeof(Item));
        Read("skins", SkinMetadata.Folder, typeof(SkinMetadata));
        Read("recipes", "Recipes", typeof(CraftingRecipe));
    }

    private static void Read(string files, string templates, Type type)
    {
        foreach (var path in ContentFolders.PathsIn(files, [".json"]))
            try
            {
                var file = path + ".json";
                var text = File.ReadAllBytes(ContentFolders.Find(file)!);
                foreach (var definition in ContentReader.ReadList(file, text, type))
                    Templates.Add($"{templates}/{definition.name}", () => Make(definition));
            }
            catch (ContentException fault)
            {
                Log.Error(fault.Message);
            }
    }

    private static GameObject Make(ContentObject definition)
    {
        var root = new GameObject(definition.name!);
        if (definition.Make(new ContentMaking(root)) is CreatureDefinition creature)
            creature.Complete();
        return root;
    }
}
