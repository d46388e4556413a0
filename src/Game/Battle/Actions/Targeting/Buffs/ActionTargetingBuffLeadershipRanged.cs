namespace Hexbanner;

/// <summary>Ranged stacks within the leadership limit of the spell. Touching a melee stack shows no message.</summary>
public sealed class ActionTargetingBuffLeadershipRanged : ActionTargetingBuffLeadership
{
    protected override bool Accepts(CreatureStack stack) => stack.creature.isShooter && base.Accepts(stack);

    protected override bool Explains(FieldTile tile) => tile.creature!.creature.isShooter && base.Explains(tile);
}
