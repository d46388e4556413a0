namespace Hexbanner;

/// <summary>Three heads strike the three neighbours before the owner.</summary>
public sealed class ActionMeleeCerberus : ActionMeleeHeads
{
    protected override int applyCount => 3;

    protected override FieldTile?[] FindTargets(CreatureStack owner) => owner.creature.isLookingLeft
        ? [Neighbour(owner, 0, 1), Neighbour(owner, -1, 0), Neighbour(owner, -1, -1)]
        : [Neighbour(owner, 0, -1), Neighbour(owner, 1, 0), Neighbour(owner, 1, 1)];
}
