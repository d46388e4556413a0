namespace Hexbanner;

/// <summary>Stacks within the leadership limit of the spell.</summary>
public class ActionTargetingBuffLeadership : ActionTargetingBuff, ISpellComponent
{
    /// <summary>The limit for each level of the spell.</summary>
    public SpellLevelDamageValue[]? levels;

    /// <summary>The leadership that the spell can affect; 0 when unlimited.</summary>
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
