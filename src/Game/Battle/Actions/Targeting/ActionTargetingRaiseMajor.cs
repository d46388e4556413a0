/*
 * Treats the top body on a tile as the creature to place, so the inherited check tests whether
 * that creature fits. Without an owner there is no limit to compare with, and no tile is a target.
 */
namespace Hexbanner;

/// <summary>Bodies within the owner's leadership limit. Undead and spirits can't be revived.</summary>
public sealed class ActionTargetingRaiseMajor : ActionTargetingPlaceBase
{
    protected override FieldTileAccent? targetAccent => FieldTileAccent.Neutral;

    public override Creature? GetCreature(FieldTile target) =>
        target.GetTopDeadCreature() is { } body ? body.creature : null;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        owner != null && target.GetTopDeadCreature() is { } body && CanRaise(owner, body)
            ? base.CheckTarget(target)
            : ActionTargetCheckInfo.None;

    /// <summary>
    /// The owner's whole power is compared with the leadership of a single creature: power 900
    /// allows a body of leadership 900, but not 901.
    /// </summary>
    private static bool CanRaise(CreatureStack owner, CreatureStack body) =>
        body.creature.metadata.faction != CreatureFaction.Undead && !body.IsInGroup("spirits")
        && owner.power >= body.creature.metadata.leadership;
}
