namespace Hexbanner;

/// <summary>Stacks with special actions that are weak enough.</summary>
public sealed class ActionTargetingBuffAbilitiesConditional : ActionTargetingBuffLevelConditional
{
    /// <summary>What one creature of the owner can master.</summary>
    public int leadership;

    protected override int maxLeadership => leadership * casterCount;
}
