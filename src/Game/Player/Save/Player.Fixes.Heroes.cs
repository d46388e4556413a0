/*
 * Upgrades the hero and spell records of an old save by editing the JSON document in place, before
 * the player is read from it. Spells start inside the faction records, move to a top-level
 * "spells" array with a slice count, and later gain a count per source. The steps build on one
 * another: RunFixes4 does nothing once "spells" has a value, so it must precede the AddSpells
 * steps, and RunFixes39 must follow them to cover the entries they append.
 */
namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Moves the spells from the factions to the player, and converts their levels to slices.</summary>
    public static void RunFixes4(JObject json)
    {
        if (json.Array("factions") is null || !json.IsNull("spells"))
            return;
        var spells = new List<(string name, int level)>();
        foreach (var record in Records(json, "factions"))
            if (ReadFaction(record) is { } faction && record.Bool("isActivated") && record.Bool("isAvailable")
                && record.Array("spellsAvailable") is { } owned)
            {
                // The first spell of the hero goes in at level 0, which still yields one slice
                // below.
                Add(faction.spellsName![1][0], 0);
                foreach (var entry in owned)
                    if (Spell.Find(entry.String("id")) is { } known)
                        Add(entry.String("id")!, Math.Clamp(entry.Int("level"), 0, known.maxLevelOld));
            }
        json["spells"] = spells
            .Where(entry => Spell.Find(entry.name) is not null)
            .Select(entry => (JValue)new JObject
            {
                // The added 1 stands for owning the spell at all: at 4 slices per level, level 0
                // gives 1 slice and level 3 gives 13.
                ["name"] = entry.name,
                ["countSlice"] = SlicesPerLevel(Spell.Find(entry.name)!) * entry.level + 1,
            })
            .ToJArray();
        json["recalcSpells"] = true;

        void Add(string name, int level)
        {
            if (!findSpells(name, level, spells))
                spells.Add((name, level));
        }
    }

    /// <summary>Adds the default skins of the heroes.</summary>
    public static void RunFixes7(JObject json)
    {
        foreach (var record in Records(json, "factions"))
            if (record.String("id") is { Length: > 0 } id && record.Bool("isActivated"))
            {
                record["currentSkin"] = id + "Common";
                record["skinsAvailable"] = new JArray { id + "Common" };
            }
    }

    /// <summary>Converts the special abilities of heroes to spells.</summary>
    public static void RunFixes13(JObject json) => AddSpells(json, faction => faction.heroAbility.id);

    public static void RunFixes14(JObject json) => AddSpells(json, faction => faction.startSpell);

    /// <summary>Adds the sources of slices: existing ones count as local.</summary>
    public static void RunFixes39(JObject json)
    {
        if (json.Array("spells") is not { Count: > 0 } spells)
            return;
        // Entries are replaced by index with new objects, so fields other than the name and slice
        // count are dropped.
        for (var i = 0; i < spells.Count; i++)
        {
            var slices = spells[i].Int("countSlice");
            spells[i] = new JObject
            {
                ["name"] = spells[i].String("name"),
                ["countSlice"] = slices,
                ["countLocal"] = slices,
                ["countParcel"] = 0,
            };
        }
    }

    /// <summary>Adds the spell that comes with each hero.</summary>
    private static void AddSpells(JObject json, Func<Tables.FactionInfo, string?> find)
    {
        if (json.Array("factions") is null)
            return;
        var spells = json.EnsureArray("spells")!;
        // Activation isn't required here, unlike in RunFixes4. The duplicate check also sees
        // entries appended by this loop, so two heroes sharing a spell add it once, and a spell
        // already owned keeps its slices.
        foreach (var record in Records(json, "factions"))
            if (record.Bool("isAvailable") && ReadFaction(record) is { } faction && find(faction) is { Length: > 0 } name
                && !spells.Any(spell => spell.String("name") == name))
                spells.Add(new JObject { ["name"] = name, ["countSlice"] = 1 });
    }

    /// <summary>
    /// Null for an id that doesn't parse, which makes callers skip the record.
    /// </summary>
    private static Tables.FactionInfo? ReadFaction(JObject record) =>
        TryParseFaction(record.String("id"), out var faction) ? Tables.GetFaction(faction) : null;

    /// <summary>
    /// The maxLevel test comes first so that levels[1] isn't read for a spell without upgrades. A
    /// value of 4 there gives 2 slices, 5 to 14 give 4, and 15 or more give 7.
    /// </summary>
    private static int SlicesPerLevel(Spell spell) => spell.maxLevel < 1 ? 2 : spell.levels[1] switch
    {
        < 5 => 2,
        < 15 => 4,
        _ => 7,
    };
}
