namespace Hexbanner;

/// <summary>Shooters that aren't too much for the spell.</summary>
public sealed class ActionTargetingBuffLeadershipRanged : ActionTargetingBuff, ISpellComponent
{
    /// <summary>By the level of the spell.</summary>
    public SpellLevelDamageValue[]? levels;

    /// <summary>What the spell can master; 0 without a limit.</summary>
    public int maxLeadership { get; private set; }

    public void Configure(int level, BattlePlayerBase player) => throw new NotImplementedException();
}
