namespace Hexbanner;

/// <summary>Applies the effect of another builder to certain stacks only.</summary>
public abstract class ConditionalEffectBuilder : CreatureStackEffectBuilder
{
    public CreatureStackEffectBuilder? effect;

    /// <summary>Checked by immunities; the effect itself has the id of the inner builder.</summary>
    public override string className => _className != "" ? _className : effect != null ? effect.className : "";

    public override bool CanAffect(CreatureStack? stack) => effect != null && effect.CanAffect(stack);
    public override CreatureStackEffect? CreateEffect() => effect != null ? effect.CreateEffect() : null;
    public override CreatureStackEffectCookie? CreateEffectCookie() =>
        effect != null ? effect.CreateEffectCookie() : null;
}

/// <summary>Only affects creatures of one faction, or all others.</summary>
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

/// <summary>Only affects creatures of a range of levels, including both limits.</summary>
public class LevelConditionalEffectBuilder : ConditionalEffectBuilder
{
    public int minLevel;
    public int maxLevel;

    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack) && stack!.creature.metadata.level.IsWithin(minLevel, maxLevel);
}

/// <summary>Affects creatures of a range of levels, and one kind of creature of any level.</summary>
public sealed class LevelSelfConditionalEffectBuilder : LevelConditionalEffectBuilder
{
    public CreatureMetadata? self;

    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack)
        || (stack != null && self != null && stack.creature.metadata.className == self.className);
}

/// <summary>Only affects stacks whose leadership is currently at most the caster's.</summary>
public sealed class LeadershipLevelConditionalEffectBuilder : ConditionalEffectBuilder
{
    /// <summary>The leadership that each creature of the caster counts for.</summary>
    public int leadershipCoef;

    public int minLevel;
    public int maxLevel;

    /// <summary>The creature that owns the ability.</summary>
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
