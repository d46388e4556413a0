namespace Hexbanner;

/// <summary>Only skeletons.</summary>
public sealed class ActionTargetingImmunity : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) => stack.IsInGroup("skeletons");
}
