/*
 * Rejects shooters in Accepts, which gives no reason for it.
 */
namespace Hexbanner;

/// <summary>No shooters.</summary>
public sealed class ActionTargetingBuffMelee : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) => !stack.creature.isShooter;
}
