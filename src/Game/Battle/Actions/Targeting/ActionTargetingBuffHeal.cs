/*
 * Refuses mechanisms with a message, which also makes the inherited Accepts reject them.
 */
namespace Hexbanner;

/// <summary>Everything that lives: no machines.</summary>
public sealed class ActionTargetingBuffHeal : ActionTargetingBuff
{
    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        meta.gender == CreatureGender.Mechanism ? new Refusal("ActionTargetingBuffHeal.CantApply") : null;

    /// <summary>
    /// The reason is shown even when the stack is out of range.
    /// </summary>
    protected override bool Explains(FieldTile tile) => true;
}
