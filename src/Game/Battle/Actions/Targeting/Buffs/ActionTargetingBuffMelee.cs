/*
 * Drops shooters through Accepts, so their refusal shows no message.
 */
namespace Hexbanner;

/// <summary>Melee stacks.</summary>
public sealed class ActionTargetingBuffMelee : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) => !stack.creature.isShooter;
}
