namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Heroes can cast spells from this level on.</summary>
    public const int MinLevelOfSpells = 5;

    public sealed class SpellData(string name, int sliceCount, int sliceLocal, int sliceParcel)
        : PlayerSpellData(name, sliceCount, sliceLocal, sliceParcel);

    /// <summary>
    /// Adds a spell that the player doesn't have yet; null if he has it or there is no such spell. A spell that his hero can cast
    /// also adds a rune.
    /// </summary>
    public PlayerSpellData? AddSpellNew(string name, int sliceCount, SpellSource source)
    {
        if (sliceCount < 1 || Spell.Find(name) == null || GetAvailableSpellNew(name) is not null)
            return null;
        var isLocal = source == SpellSource.Local;
        var added = new SpellData(name, sliceCount, isLocal ? sliceCount : 0, isLocal ? 0 : sliceCount);
        _spells.Add(added);
        SortSpells();
        allCountSlice += sliceCount;
        if (currentFaction is null || Tables.GetFaction(currentFaction.faction).HasSpells(name))
            AddRunes(1);
        return added;
    }

    private void SortSpells() => _spells.Sort((one, other) => string.CompareOrdinal(one.name, other.name));

    public PlayerSpellData? GetAvailableSpellNew(string name) => _spells.Find(spell => spell.name == name);

    /// <summary>The spell as an object for battles.</summary>
    public IPlayerSpellData? GetAvailableSpell(string name) => level < MinLevelOfSpells ? null : GetAvailableSpellNew(name);

    public IEnumerable<IEnumerable<string>>? GetSpellNames() =>
        currentFaction is null ? null : Tables.GetFaction(currentFaction.faction).spellsName;

    /// <summary>Increases the level of the first entry with this name; false if there is none.</summary>
    public static bool findSpells(string key, int level, List<(string name, int level)> list)
    {
        var place = list.FindIndex(pair => pair.name == key);
        if (place < 0)
            return false;
        list[place] = (key, Math.Max(list[place].level, level));
        return true;
    }
}
