/*
 * Drops melee stacks through Accepts, so their refusal shows no message.
 */
namespace Hexbanner;

/// <summary>Ranged stacks.</summary>
public sealed class ActionTargetingBuffRange : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) => stack.creature.isShooter;
}
