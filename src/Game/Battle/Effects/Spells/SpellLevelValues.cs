namespace Hexbanner;

/// <summary>A value for one level of a spell, which grows with the hero's level.</summary>
public struct SpellLevelDamageValue
{
    public int baseValue;
    public int perLevelValue;

    public readonly int At(int playerLevel) => baseValue + perLevelValue * playerLevel;
}

public struct SpellLevelHealValue
{
    public int baseValue;
    public int perLevelValue;

    public readonly int At(int playerLevel) => baseValue + perLevelValue * playerLevel;
}

public struct SpellLevelDefenseValue
{
    public int physicalDefense;
    public int magicalDefense;
}

public struct SpellLevelDefensePercent
{
    public int physicalDefense;
    public int magicalDefense;
}

internal static class SpellLevels
{
    /// <summary>The entry for a spell's level; the last one for levels beyond the table.</summary>
    public static T AtLevel<T>(this T[] levels, int level) => levels[Math.Clamp(level, 0, levels.Length - 1)];
}
