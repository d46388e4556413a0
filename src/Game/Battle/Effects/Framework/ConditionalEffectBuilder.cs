namespace Hexbanner;

/// <summary>Gives the effect of another builder to some stacks only.</summary>
public abstract class ConditionalEffectBuilder : CreatureStackEffectBuilder
{
    public CreatureStackEffectBuilder? effect;

    /// <summary>What immunities see; the effect itself keeps the id that its own builder gives it.</summary>
    public override string className => _className != "" ? _className : effect != null ? effect.className : "";

    public override bool CanAffect(CreatureStack? stack) => effect != null && effect.CanAffect(stack);
    public override CreatureStackEffect? CreateEffect() => effect != null ? effect.CreateEffect() : null;
    public override CreatureStackEffectCookie? CreateEffectCookie() =>
        effect != null ? effect.CreateEffectCookie() : null;
}

/// <summary>Only for creatures of one faction, or for all but these.</summary>
public sealed class FactionConditionalEffectBuilder : ConditionalEffectBuilder
{
    public CreatureFaction faction;
    public bool exclude;

    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack) && (stack!.creature.metadata.faction == faction) != exclude;
}

public sealed class IsShooterConditionalEffectBuilder : ConditionalEffectBuilder
{
    public override bool CanAffect(CreatureStack? stack) => base.CanAffect(stack) && stack!.creature.isShooter;
}

/// <summary>Only for creatures of some levels, both bounds included.</summary>
public class LevelConditionalEffectBuilder : ConditionalEffectBuilder
{
    public int minLevel;
    public int maxLevel;

    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack) && stack!.creature.metadata.level.IsWithin(minLevel, maxLevel);
}

/// <summary>For creatures of some levels, and for one kind whatever its level.</summary>
public sealed class LevelSelfConditionalEffectBuilder : LevelConditionalEffectBuilder
{
    public CreatureMetadata? self;

    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack)
        || (stack != null && self != null && stack.creature.metadata.className == self.className);
}

/// <summary>Only for stacks that the caster outweighs at this moment.</summary>
public sealed class LeadershipLevelConditionalEffectBuilder : ConditionalEffectBuilder
{
    /// <summary>The leadership that one creature of the caster reaches.</summary>
    public int leadershipCoef;

    public int minLevel;
    public int maxLevel;

    /// <summary>The creature that has the ability.</summary>
    public Creature? me;

    public override bool CanAffect(CreatureStack? stack)
    {
        if (!base.CanAffect(stack) || me == null || me.stack == null)
            return false;
        var kind = stack!.creature.metadata;
        return kind.level.IsWithin(minLevel, maxLevel)
            && leadershipCoef * me.stack.count >= stack.count * kind.leadership;
    }
}
