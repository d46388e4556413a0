/*
 * Builds the six tiles around the attacker's position and scales the damage down for every tile
 * but the main target. applyCount equals the number of entries that FindTargets returns, null ones
 * included.
 */
namespace Hexbanner;

/// <summary>Attacks all six neighbouring tiles, those next to the target with less damage.</summary>
public sealed class ActionMeleeHydra : ActionMeleeHeads
{
    public float damageFactor = 0.7f;

    protected override int applyCount => 6;

    // Summoned stones are attacked last.
    protected override FieldTile?[] FindTargets(FieldTile from, bool isLookingLeft)
    {
        FieldTile?[] around =
        [
            Neighbour(from, 0, -1), Neighbour(from, 1, 0), Neighbour(from, 1, 1),
            Neighbour(from, 0, 1), Neighbour(from, -1, 0), Neighbour(from, -1, -1),
        ];
        // The sort is stable and false comes before true: stones move to the end, while null and
        // other tiles keep their order.
        return [.. around.OrderBy(IsStone)];
    }

    private static bool IsStone(FieldTile? tile) =>
        StackOn(tile) is { } stack && stack.creature.metadata.className == "CyclopsStone";

    protected override ActionDamage GetDamage(bool isMainTarget)
    {
        var dealt = damage;
        if (isMainTarget)
            return dealt;
        // With a factor of 0.7, damage of 4 to 8 becomes 3 to 6 (2.8 and 5.6 rounded).
        dealt.minValue = (int)MathF.Round(dealt.minValue * damageFactor);
        dealt.maxValue = (int)MathF.Round(dealt.maxValue * damageFactor);
        return dealt;
    }
}
