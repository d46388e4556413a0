namespace Hexbanner;

/// <summary>A part of a spell that depends on the spell's level and on the side that casts it.</summary>
public interface ISpellComponent
{
    /// <summary>Once for each battle. Levels count from 0.</summary>
    void Configure(int level, BattlePlayerBase player);
}
