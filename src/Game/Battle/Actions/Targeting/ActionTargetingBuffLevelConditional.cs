namespace Hexbanner;

/// <summary>Stacks with special actions up to a level.</summary>
public sealed class ActionTargetingBuffLevelConditional : ActionTargetingBuff
{
    public int level;
}
