namespace Hexbanner;

/// <summary>A part of a spell that depends on the spell's level and on the casting side.</summary>
public interface ISpellComponent
{
    /// <summary>Called once per battle. Levels are counted from 0.</summary>
    void Configure(int level, BattlePlayerBase player);
}
