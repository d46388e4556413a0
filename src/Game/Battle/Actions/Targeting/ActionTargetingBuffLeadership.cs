namespace Hexbanner;

/// <summary>Stacks that aren't too much for the spell.</summary>
public class ActionTargetingBuffLeadership : ActionTargetingBuff, ISpellComponent
{
    /// <summary>By the level of the spell.</summary>
    public SpellLevelDamageValue[]? levels;

    /// <summary>What the spell can master; 0 without a limit.</summary>
    public int maxLeadership { get; private set; }

    public void Configure(int level, BattlePlayerBase player)
    {
        if (levels is { Length: > 0 })
            maxLeadership = levels.AtLevel(level).At(player.level);
    }

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        maxLeadership > 0 && creature.stack.power > maxLeadership
            ? new Refusal("ActionTargetingBuffLeadership.TooMuchForSpell", maxLeadership / meta.leadership)
            : null;
}
