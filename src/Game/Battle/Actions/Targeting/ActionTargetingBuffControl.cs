namespace Hexbanner;

/// <summary>Stacks that the owner is strong enough to control. A patron shields the weak among its friends.</summary>
public abstract class ActionTargetingBuffControl : ActionTargetingBuff
{
    /// <summary>0 switches all these rules off.</summary>
    public int maxLevel;

    /// <summary>What one creature of the owner can control.</summary>
    public int leadershipUnit;

    /// <summary>Stacks that are immune to it can't be chosen.</summary>
    public CreatureStackEffectBuilder? effect;

    /// <summary>The unit that counts in this battle.</summary>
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

    /// <summary>The leadership that the stack's patron shields.</summary>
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
