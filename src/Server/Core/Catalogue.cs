namespace Hexbanner.Server;

/// <summary>The data of a creature that players can own.</summary>
public sealed record CreatureEntry(
    string Name, CreatureFaction Faction, CreatureRareness Rareness, CreatureProfession Profession, int MinLevel, int Leadership,
    double Coolness);

/// <param name="MaxSlices">The number of slices for the highest level.</param>
public sealed record SpellEntry(string Name, int Weight, int MaxSlices);

/// <param name="Tier">The metal that is needed to enchant it; "None" if the client upgrades it without the server.</param>
public sealed record ItemEntry(string Name, string Slot, int MinLevel, string Tier);

/// <summary>The recipe of an item.</summary>
/// <param name="Grade">The grade of the amulet that is made without a lucky draw.</param>
/// <param name="Ingredients">The required amounts of materials and items by name.</param>
public sealed record RecipeEntry(string Name, string Item, GameCost Cost, int Grade, IReadOnlyDictionary<string, int> Ingredients);

/// <summary>
/// The data of creatures, spells and items that the server needs. It is read from the same files as the client's definitions,
/// which can't be used here because they are engine objects.
/// </summary>
public sealed class Catalogue
{
    public Catalogue()
    {
        Creatures = Read("creatures", ReadCreature).ToDictionary(creature => creature.Name);
        Spells = Read("spells", ReadSpell).ToDictionary(spell => spell.Name);
        Items = Read("items", ReadItem).ToDictionary(item => item.Name);
        Recipes = Read("recipes", ReadRecipe).ToDictionary(recipe => recipe.Name);
        skins = [.. Read("skins", skin => skin.String("name"))];
        campaigns = ((JObject)JValue.FromJson(File.ReadAllText(ContentFolders.Find("Data/Campaign.json")!))!).Object("campaigns")!;
        IslandBattles = [ReadBattles(campaigns.Object("0")), ReadBattles(campaigns.Object("1"))];
    }

    private readonly HashSet<string> skins;
    private readonly JObject campaigns;

    public IReadOnlyDictionary<string, CreatureEntry> Creatures { get; }
    public IReadOnlyDictionary<string, SpellEntry> Spells { get; }
    public IReadOnlyDictionary<string, ItemEntry> Items { get; }

    /// <summary>The recipes of items.</summary>
    public IReadOnlyDictionary<string, RecipeEntry> Recipes { get; }

    /// <summary>The numbers of the battles on the main path of each island, in order.</summary>
    public IReadOnlyList<int[]> IslandBattles { get; }

    /// <summary>The name of a hero's skin; null if there is no such skin.</summary>
    public string? FindSkin(string? name) => name is not null && skins.Contains(name) ? name : null;

    /// <summary>The enemies in a battle of the campaign or of an island; null if there is no such battle.</summary>
    public JArray? FindCampaignArmy(string campaign, string battle) =>
        campaigns.Object(campaign).Object("battles").Object(battle).Array("units");

    private static int[] ReadBattles(JObject? island) => [.. island.Object("battles")!.Select(battle => int.Parse(battle.Key)).Order()];

    private static IEnumerable<T> Read<T>(string folder, Func<JObject, T?> read) where T : class =>
        from path in ContentFolders.PathsIn(folder, [".json"])
        from definition in (JArray)JValue.FromJson(File.ReadAllText(ContentFolders.Find(path + ".json")!))!
        let entry = read((JObject)definition!)
        where entry is not null
        select entry;

    private static CreatureEntry? ReadCreature(JObject definition)
    {
        var metadata = definition.Object("metadata");
        var faction = ReadEnum<CreatureFaction>(metadata, "faction");
        if (faction == CreatureFaction.Unknown || metadata.Bool("isBoss") || metadata.Int("factionOrder") < 0)
            return null;
        return new(
            definition.String("name")!, faction, ReadEnum<CreatureRareness>(metadata, "rareness"),
            ReadEnum<CreatureProfession>(metadata, "profession"), metadata.Int("minLevel"), metadata.Int("leadership", 1),
            metadata.Double("coolness", 1));
    }

    private static SpellEntry? ReadSpell(JObject definition) => definition.Array("levels") is { Count: > 0 } levels
        ? new(definition.String("name")!, definition.Int("weight"), levels[^1].Int())
        : null;

    private static ItemEntry ReadItem(JObject definition) =>
        new(definition.String("name")!, definition.String("slot") ?? "", definition.Int("minLevel"), definition.String("tier") ?? "None");

    private static RecipeEntry? ReadRecipe(JObject definition)
    {
        if (definition.String("item") is not { } item)
            return null;
        var cost = definition.Object("baseCost");
        var ingredients = (definition.Array("resources") ?? []).Select(entry => (entry.String("id")!, entry.Int("amount")))
            .Concat((definition.Array("items") ?? []).Select(entry => (entry.String("item")!, entry.Int("amount"))));
        return new(
            definition.String("name")!, item, new GameCost(ReadEnum<GameCurrency>(cost, "currency"), cost.Int("value")),
            definition.Int("result"), ingredients.ToDictionary());
    }

    private static T ReadEnum<T>(JObject? definition, string key) where T : struct, Enum =>
        definition.String(key) is { } name ? Enum.Parse<T>(name) : default;
}
