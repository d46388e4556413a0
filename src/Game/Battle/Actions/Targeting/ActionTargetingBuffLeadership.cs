namespace Hexbanner;

/// <summary>Stacks that aren't too much for the spell.</summary>
public sealed class ActionTargetingBuffLeadership : ActionTargetingBuff, ISpellComponent
{
    /// <summary>By the level of the spell.</summary>
    public SpellLevelDamageValue[]? levels;

    /// <summary>What the spell can master; 0 without a limit.</summary>
    public int maxLeadership { get; private set; }

    public void Configure(int level, BattlePlayerBase player) => throw new NotImplementedException();
}
