/*
 * Accepts shooters alone; the test itself supplies no message.
 */
namespace Hexbanner;

/// <summary>Only shooters.</summary>
public sealed class ActionTargetingBuffRange : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) => stack.creature.isShooter;
}
