namespace Hexbanner;

/// <summary>Stacks with special actions that are weak enough.</summary>
public sealed class ActionTargetingBuffAbilitiesConditional : ActionTargetingBuff
{
    public int level;
    public int leadership;
}
