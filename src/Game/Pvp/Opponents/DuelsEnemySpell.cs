/*
 * Validates an opponent's spells and keeps the level and the slice count within the limits of the
 * spell's own table. DuelsEnemy.Read uses Read for pairs of name and level, ReadArray for entries
 * that carry slices, and MakeDefault for the hero's ability.
 */
namespace Hexbanner;

/// <summary>A spell that an opponent owns.</summary>
public sealed class DuelsEnemySpell(string name, int level, int sliceCount) : IPlayerSpellData
{
    public string name { get; } = name;
    public int level { get; } = level;
    public int sliceCount { get; } = sliceCount;

    /// <summary>Null for unknown spells, and for levels that aren't integers.</summary>
    public static DuelsEnemySpell? Read(string id, JValue? data) =>
        data?.ValueType == JValueType.Int && Spell.Find(id) is { } spell
            ? Make(spell, Math.Clamp(data.Int(), 0, spell.maxLevel))
            : null;

    /// <summary>The spell at level 0. Null for unknown spells.</summary>
    public static DuelsEnemySpell? MakeDefault(string? id) => Spell.Find(id) is { } spell ? Make(spell, 0) : null;

    /// <summary>
    /// Unknown spells are dropped, and null is returned if none is left.
    /// </summary>
    public static DuelsEnemySpell[]? ReadArray(JArray? data)
    {
        DuelsEnemySpell[] read = [.. (data ?? []).Select(ReadEntry).OfType<DuelsEnemySpell>()];
        return read.Length > 0 ? read : null;
    }

    private static DuelsEnemySpell? ReadEntry(JValue? data)
    {
        if (data.String("id") is not { } id || Spell.Find(id) is not { } spell)
            return null;
        // The table's entry for the highest level is the upper limit for slices.
        var slices = Math.Clamp(data.Int("sliceCount"), 0, spell.levels[spell.maxLevel]);
        // A missing level is derived from the slices, already clamped.
        var level = data.IsNull("level") ? spell.GetLevelSpell(slices) : Math.Clamp(data.Int("level"), 0, spell.maxLevel);
        return new(id, level, slices);
    }

    /// <summary>
    /// The level is an index into the table, so callers must clamp it first.
    /// </summary>
    private static DuelsEnemySpell Make(Spell spell, int level) => new(spell.className, level, spell.levels[level]);
}
