namespace Hexbanner;

/// <summary>Only skeletons can be targeted.</summary>
public sealed class ActionTargetingImmunity : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) => stack.IsInGroup("skeletons");
}
