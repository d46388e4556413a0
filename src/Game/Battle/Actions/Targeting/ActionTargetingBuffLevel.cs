namespace Hexbanner;

/// <summary>Stacks up to a level.</summary>
public sealed class ActionTargetingBuffLevel : ActionTargetingBuff
{
    /// <summary>0 without a limit.</summary>
    public int maxLevel;

    protected override bool Accepts(CreatureStack stack) => maxLevel <= 0 || stack.creature.metadata.level <= maxLevel;
}
