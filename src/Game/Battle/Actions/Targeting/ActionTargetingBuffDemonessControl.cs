namespace Hexbanner;

/// <summary>Men whom the owner is strong enough to control.</summary>
public sealed class ActionTargetingBuffDemonessControl : ActionTargetingBuffControl
{
    protected override bool Accepts(CreatureStack stack) =>
        (maxLevel < 1 || stack.creature.metadata.gender == CreatureGender.Male) && base.Accepts(stack);
}
