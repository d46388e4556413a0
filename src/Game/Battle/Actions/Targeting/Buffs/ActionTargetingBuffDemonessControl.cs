namespace Hexbanner;

/// <summary>Male creatures whose leadership the owner can control.</summary>
public sealed class ActionTargetingBuffDemonessControl : ActionTargetingBuffControl
{
    protected override bool Accepts(CreatureStack stack) =>
        (maxLevel < 1 || stack.creature.metadata.gender == CreatureGender.Male) && base.Accepts(stack);
}
