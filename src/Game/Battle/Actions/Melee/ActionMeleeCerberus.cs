namespace Hexbanner;

/// <summary>Attacks the three tiles in front of the owner with one head each.</summary>
public sealed class ActionMeleeCerberus : ActionMeleeHeads
{
    protected override int applyCount => 3;

    protected override FieldTile?[] FindTargets(FieldTile from, bool isLookingLeft) => isLookingLeft
        ? [Neighbour(from, 0, 1), Neighbour(from, -1, 0), Neighbour(from, -1, -1)]
        : [Neighbour(from, 0, -1), Neighbour(from, 1, 0), Neighbour(from, 1, 1)];
}
