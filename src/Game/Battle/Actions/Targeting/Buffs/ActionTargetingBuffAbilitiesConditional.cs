namespace Hexbanner;

/// <summary>Stacks with special actions and a low enough leadership.</summary>
public sealed class ActionTargetingBuffAbilitiesConditional : ActionTargetingBuffLevelConditional
{
    /// <summary>The leadership that one creature of the owner can control.</summary>
    public int leadership;

    protected override int maxLeadership => leadership * casterCount;
}
