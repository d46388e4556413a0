/*
 * Turns a JSON record into a DuelsEnemy. Read fills the plain fields and lists first, then
 * ReadLook sets the faction and skin, and AddHeroAbility may extend the spells. Lists of spells,
 * items and faction units become null when no usable entry remains, so callers test for null and
 * not for length.
 */
namespace Hexbanner;

// Parses a record from the server, part of which comes from another player's device. Unknown values are skipped.
public sealed partial class DuelsEnemy
{
    /// <param name="adaptData">Adds the ability that every hero of the faction has. Live battles don't, so that both devices read the same spells.</param>
    public static DuelsEnemy Read(JValue? data, bool adaptData)
    {
        // Spells come in two forms. A non-empty "spells" object maps names to levels and wins even
        // if none of its entries is usable; otherwise "spellsArray" is read.
        var read = new DuelsEnemy
        {
            version = data.Int("version"),
            isBot = data.Bool("isBot"),
            id = data.Int("id"),
            level = Math.Max(1, data.Int("level")),
            xp = data.Int("xp"),
            endTimeBlessing = data.Float("endTimeBlessing"),
            blessPoints = data.Int("blessPoints"),
            name = data.String("name").IfWhiteSpace(Localization.GetMessage("DuelsConfiguration.UnknownEnemy")),
            clanName = data.String("clanName").IfWhiteSpace("-"),
            rating = data.Int("rating"),
            runes = data.Int("mana"),
            army = ReadAll(data.Array("army"), ReadUnit),
            spells = data.Object("spells") is { Count: > 0 } spells ? ReadSpells(spells) : DuelsEnemySpell.ReadArray(data.Array("spellsArray")),
            factionUnits = ReadFactionUnits(data.Object("creatureFactionCount")),
            items = ReadAll(data.Array("equippedItems"), DuelsEnemyEquippedItems.Read)?.OfType<DuelsEnemyEquippedItems>().ToArray(),
            extra = data.Object("extra"),
        };
        // Dropping unknown items can leave an empty array, which is made null like a missing list.
        if (read.items is { Length: 0 })
            read.items = null;
        // This has to precede AddHeroAbility, which looks up the ability by the faction set here.
        read.ReadLook(data);
        if (adaptData)
            read.AddHeroAbility();
        return read;
    }

    /// <summary>
    /// Keeps one element per entry, so positions survive. The army depends on this, because its
    /// index is the slot.
    /// </summary>
    private static T[]? ReadAll<T>(JArray? data, Func<JValue?, T> read) => data is { Count: > 0 } ? [.. data.Select(read)] : null;

    /// <summary>
    /// MakePlayerArmyJson writes null for an empty slot, which becomes a stack without a type here.
    /// </summary>
    private static DuelsEnemyUnit ReadUnit(JValue? unit) => new() { type = unit.String("id"), count = unit.Int("count") };

    private static DuelsEnemySpell[]? ReadSpells(JObject data)
    {
        DuelsEnemySpell[] read = [.. data.Select(spell => DuelsEnemySpell.Read(spell.Key, spell.Value)).OfType<DuelsEnemySpell>()];
        return read.Length > 0 ? read : null;
    }

    /// <summary>
    /// Entries with an empty name or a value that isn't an integer are skipped, and a missing
    /// object counts as empty.
    /// </summary>
    private static DuelsFactionUnit[]? ReadFactionUnits(JObject? data)
    {
        DuelsFactionUnit[] read =
        [
            .. from pair in data ?? []
               where pair.Key != "" && pair.Value?.ValueType == JValueType.Int
               select new DuelsFactionUnit(pair.Key, pair.Value.Int()),
        ];
        return read.Length > 0 ? read : null;
    }

    private void ReadLook(JValue? data)
    {
        // TryParse also accepts numbers, so "999" would pass without the IsDefined check. On
        // failure the faction keeps its default and skinId stays null.
        if (!Enum.TryParse(data.String("faction"), ignoreCase: true, out CreatureFaction known) || !Enum.IsDefined(known))
            return;
        faction = known;
        skinId = data.String("currentSkin") ?? $"{faction}Common";
    }

    /// <summary>
    /// Puts the ability first, at level 0, unless the opponent already has it. Without a spell list
    /// nothing is added.
    /// </summary>
    private void AddHeroAbility()
    {
        var ability = Tables.GetFaction(faction).heroAbility.id;
        if (spells is not null && !string.IsNullOrEmpty(ability) && GetAvailableSpell(ability) is null
            && DuelsEnemySpell.MakeDefault(ability) is { } own)
            spells = [own, .. spells];
    }
}
