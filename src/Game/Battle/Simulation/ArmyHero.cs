/*
 * Reads a hero from text and answers the battle's questions about his skin and spells from just
 * his faction and level; ToString writes the form that Parse reads.
 */
namespace Hexbanner;

/// <summary>A hero with all spells of his faction, at levels that depend on his own. Written as "Knights@15".</summary>
public sealed record ArmyHero(CreatureFaction faction, int level) : IPlayerProvider, ISpellProvider
{
    private const int LevelsForSpell = 6;

    string IPlayerProvider.skinId => faction + "Common";

    public static ArmyHero Parse(string text)
    {
        var parts = text.Split('@');
        if (parts.Length != 2
            || !Enum.TryParse(parts[0], out CreatureFaction faction) || faction == CreatureFaction.Unknown
            || !int.TryParse(parts[1], out var level) || level < 1)
            throw new FormatException($"\"{text}\" is no hero: write a faction and a level, like Knights@15.");
        return new(faction, level);
    }

    public IEnumerable<IEnumerable<string>>? GetSpellNames() => Tables.GetFaction(faction).spellsName;

    /// <summary>
    /// Integer division: level 15 gives 2, 6 gives 1, and levels 1 to 5 give 0.
    /// </summary>
    public IPlayerSpellData GetAvailableSpell(string name) => new SimpleSpellData(name, level / LevelsForSpell, 0);

    public override string ToString() => $"{faction}@{level}";
}
