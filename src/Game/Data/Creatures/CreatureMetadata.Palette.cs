/*
 * Loads the creature templates once, finds them by name and selects those that a player may see or
 * get. EnsurePalette fills the array and the dictionary together, and every search goes through it
 * first. The selections pass the whole palette through CheckAvailableForPlayer or
 * CheckUnlockedForPlayer before the caller's own filter and order apply. The unlock check depends
 * on the current player, so its results aren't cached.
 */
namespace Hexbanner;

public sealed partial class CreatureMetadata
{
    private static CreatureMetadata[]? palette;
    private static Dictionary<string, CreatureMetadata> byName = [];

    private Creature? visual;

    /// <summary>
    /// Looked up at each access, so the text follows the current language. A className of "Archer"
    /// gives the key "Creatures.Archer.Title".
    /// </summary>
    public string title => Localization.GetMessage($"Creatures.{className}.Title");
    public string description => Localization.GetMessage($"Creatures.{className}.Description");
    public Hint hint => new(title, description);

    /// <summary>The battle data of the creature, on the same template.</summary>
    public Creature creature => visual != null ? visual : visual = GetComponent<Creature>()!;

    /// <summary>The definition of a creature class, or null for an unknown or empty name.</summary>
    public static CreatureMetadata? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        // Must come before the lookup: byName is empty until the first load and outdated after a
        // reset.
        EnsurePalette();
        return byName.GetValueOrDefault(name);
    }

    /// <summary>All creature classes, sorted by name.</summary>
    public static CreatureMetadata[] EnsurePalette()
    {
        if (palette is not null)
            return palette;
        // After a reset the next call loads the templates again and replaces byName too.
        World.onReset += () => palette = null;
        var found = new List<CreatureMetadata>();
        foreach (var template in Resources.LoadAll<GameObject>("Creatures"))
            if (template.GetComponent<CreatureMetadata>() is { } definition)
                found.Add(definition);
            else
                Log.Error($"pallete has null: \"{template.name}\" has no definition.");
        // Two templates with the same name throw here, before palette is set, so a failed load
        // isn't kept.
        byName = found.ToDictionary(definition => definition.name);
        // Callers get the cached array itself and must not change it.
        return palette = [.. found];
    }

    /// <summary>
    /// Neither factionOrder nor the player's unlocks count here.
    /// </summary>
    public static List<CreatureMetadata> GetAllByLevel(int level) => [.. EnsurePalette().Where(definition =>
        !definition.isBoss && definition.faction != CreatureFaction.Unknown && definition.level == level)];

    /// <summary>The creatures of a faction that players can own, sorted by strength.</summary>
    public static List<CreatureMetadata> GetUnlockedFromFactionOrdered(CreatureFaction faction) =>
    [
        .. FindFilterSortUnlocked(definition => definition.faction == faction)
            .OrderBy(definition => definition.minLevel).ThenBy(definition => definition.factionOrder),
    ];

    public static List<CreatureMetadata> FindFilterSortUnlocked(
        Predicate<CreatureMetadata>? filter = null, Comparison<CreatureMetadata>? sort = null) =>
        FindFilterSort(definition => definition.CheckUnlockedForPlayer(), filter, sort);

    public static List<CreatureMetadata> FindFilterSortAvailable(
        Predicate<CreatureMetadata>? filter = null, Comparison<CreatureMetadata>? sort = null) =>
        FindFilterSort(definition => definition.CheckAvailableForPlayer(), filter, sort);

    /// <summary>
    /// FindAll copies the matches into a new array, so sorting them can't disturb the palette.
    /// </summary>
    private static List<CreatureMetadata> FindFilterSort(
        Predicate<CreatureMetadata> first, Predicate<CreatureMetadata>? filter, Comparison<CreatureMetadata>? sort) =>
        Utilities.FilterSort(Array.FindAll(EnsurePalette(), first), filter, sort);

    /// <summary>Whether players can own the creature at all.</summary>
    public bool CheckAvailableForPlayer() => faction != CreatureFaction.Unknown && !isBoss && factionOrder >= 0;

    /// <summary>Whether this player can get the creature: one that he already owns is never locked.</summary>
    public bool CheckUnlockedForPlayer()
    {
        if (!CheckAvailableForPlayer())
            return false;
        var player = Player.current;
        // A blank key means that the creature has no condition of its own, and only its faction
        // decides.
        if (!string.IsNullOrWhiteSpace(unlockKey))
        {
            // Owning at least one is enough; neither the creature's flag nor its faction is
            // checked after that.
            if (player.GetAvaliableUnit(className) is { amount: > 0 })
                return true;
            if (!player.cache.vars.Bool(unlockKey, false))
                return false;
        }
        // A faction without a key is open to everyone; for others the player must have an entry
        // for the faction.
        return string.IsNullOrWhiteSpace(Tables.GetFaction(faction).unlockKey) || player.GetFaction(faction) is not null;
    }
}
