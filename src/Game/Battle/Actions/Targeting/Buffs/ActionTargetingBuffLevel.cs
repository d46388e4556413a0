namespace Hexbanner;

/// <summary>Stacks up to a creature level.</summary>
public sealed class ActionTargetingBuffLevel : ActionTargetingBuff
{
    /// <summary>0 when unlimited.</summary>
    public int maxLevel;

    protected override bool Accepts(CreatureStack stack) => maxLevel <= 0 || stack.creature.metadata.level <= maxLevel;
}
