namespace Hexbanner;

/// <summary>
/// Creates templates from data files: a creature in "creatures/knights.json" becomes "Creatures/Footman". The files are read
/// once, and each instance of a template is created from that data.
/// </summary>
public static class ContentLibrary
{
    /// <summary>The class of the creatures' visuals, which isn't part of their data.</summary>
    public static Type creatureClass => showsCreatures ? typeof(CreatureClip) : typeof(HeadlessCreature);

    /// <summary>True when battles are rendered, so that creatures get visuals.</summary>
    public static bool showsCreatures { get; private set; }

    /// <summary>Registered before they are complete, because creatures can refer to each other.</summary>
    private static readonly Dictionary<string, GameObject> prototypes = [];

    /// <summary>Creatures created from now on have visuals, until the world is reset.</summary>
    public static void ShowCreatures()
    {
        if (showsCreatures)
            return;
        showsCreatures = true;
        World.onReset += static () => showsCreatures = false;
    }

    public static void Register()
    {
        foreach (var (path, definition) in ReadAll())
            Add(path, definition);
    }

    /// <summary>
    /// Reads all definitions by the path of their templates. An error in a file is logged, and the file or the duplicate
    /// definition is skipped.
    /// </summary>
    internal static Dictionary<string, ContentObject> ReadAll()
    {
        var all = new Dictionary<string, ContentObject>();
        Read("creatures", "Creatures", typeof(CreatureDefinition), all);
        Read("spells", "Spells", typeof(Spell), all);
        // Used by the battle itself; players can't learn them.
        Read("battle", "BattleSpells", typeof(Spell), all);
        Read("scripts", "BattleScripts", typeof(BattleSceneScript), all);
        Read("items", "Items", typeof(Item), all);
        Read("skins", SkinMetadata.Folder, typeof(SkinMetadata), all);
        Read("recipes", "Recipes", typeof(CraftingRecipe), all);
        Read("tasks", "Tasks", typeof(TasksBase), all);
        return all;
    }

    private static void Read(string files, string templates, Type type, Dictionary<string, ContentObject> all)
    {
        foreach (var path in ContentFolders.PathsIn(files, [".json"]))
            try
            {
                var file = path + ".json";
                var text = File.ReadAllBytes(ContentFolders.Find(file)!);
                foreach (var definition in ContentReader.ReadList(file, text, type))
                    if (!all.TryAdd($"{templates}/{definition.name}", definition))
                        Log.Error($"{file}: there already is a \"{templates}/{definition.name}\".");
            }
            catch (ContentException error)
            {
                Log.Error(error.Message);
            }
    }

    private static void Add(string path, ContentObject definition) => Templates.Add(path, () =>
    {
        var root = new GameObject(definition.name!);
        if (prototypes.Count == 0)
            World.onReset += prototypes.Clear;
        prototypes.TryAdd(path, root);
        var made = definition.Make(new InstantiationContext(root));
        if (made is CreatureDefinition creature)
            creature.Complete();
        else if (made is Spell spell && showsCreatures)
            SpellVisuals.AddTo(spell);
        return root;
    });

    internal static GameObject? Find(string path) => prototypes.GetValueOrDefault(path) ?? Templates.Load(path);
}
