namespace Hexbanner;

/// <summary>Stacks up to a level.</summary>
public sealed class ActionTargetingBuffLevel : ActionTargetingBuff
{
    public int maxLevel;
}
