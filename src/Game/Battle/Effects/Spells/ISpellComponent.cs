namespace Hexbanner;

/// <summary>A part of a spell that grows with the spell's level.</summary>
public interface ISpellComponent
{
    void Configure(int level, BattlePlayerBase player);
}

public struct SpellLevelDamageValue
{
    public int baseValue;

    /// <summary>For each level of the hero.</summary>
    public int perLevelValue;
}

public struct SpellProximityValue
{
    /// <summary>By the level of the creature, from 1.</summary>
    public int[] lvls;
}
