/*
 * Refuses machines with a message, which appears even when the machine is out of range or on the
 * wrong side, because Explains ignores both.
 */
namespace Hexbanner;

/// <summary>All living creatures; machines can't be healed.</summary>
public sealed class ActionTargetingBuffHeal : ActionTargetingBuff
{
    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        meta.gender == CreatureGender.Mechanism ? new Refusal("ActionTargetingBuffHeal.CantApply") : null;

    protected override bool Explains(FieldTile tile) => true;
}
