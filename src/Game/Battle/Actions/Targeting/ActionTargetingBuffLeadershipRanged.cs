namespace Hexbanner;

/// <summary>Shooters that aren't too much for the spell. Nobody is told that the others are none.</summary>
public sealed class ActionTargetingBuffLeadershipRanged : ActionTargetingBuffLeadership
{
    protected override bool Accepts(CreatureStack stack) => stack.creature.isShooter && base.Accepts(stack);

    protected override bool Explains(FieldTile tile) => tile.creature!.creature.isShooter && base.Explains(tile);
}
