namespace Hexbanner;

/// <summary>Stacks whose leadership the owner can control. A patron protects weaker friends from it.</summary>
public abstract class ActionTargetingBuffControl : ActionTargetingBuff
{
    /// <summary>0 switches all rules of this class off.</summary>
    public int maxLevel;

    /// <summary>The leadership that one creature of the owner can control.</summary>
    public int leadershipUnit;

    /// <summary>Stacks that are immune to this effect can't be targeted.</summary>
    public CreatureStackEffectBuilder? effect;

    /// <summary>The value of <see cref="leadershipUnit"/> that applies in this battle.</summary>
    protected virtual int currentUnit => leadershipUnit;

    protected override bool Accepts(CreatureStack stack) =>
        maxLevel < 1 || ((effect == null || !stack.Refuses(effect)) && base.Accepts(stack));

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature)
    {
        if (maxLevel < 1)
            return null;
        var stack = creature.stack;
        var shielded = PatronLead(stack);
        return stack.patron != null && shielded >= stack.power
            ? new Refusal(
                "ActionTargetingBuffPossesedControl.BlockControl", stack.patron.creature.metadata.title,
                shielded / meta.leadership)
            : Refusal.OfStrong(stack, maxLevel, currentUnit * casterCount);
    }

    /// <summary>The leadership up to which the stack's patron protects it.</summary>
    private static int PatronLead(CreatureStack stack)
    {
        const int defaultUnit = 250;
        var patron = stack.patron;
        if (patron == null || patron.isDead || patron.count < 1)
            return 0;
        foreach (var effect in patron.effects)
            if (effect is ArchdemonFeatureAnticontrol.Effect shield)
                return shield.data.leadership * patron.count;
        return defaultUnit * patron.count;
    }
}
