namespace Hexbanner;

/// <summary>A stack that can be targeted, and the tile from which the action is used.</summary>
public readonly struct ActionTarget(CreatureStack stack, int distanceToAct, FieldTile? positionToAct)
{
    public readonly CreatureStack stack = stack;
    public readonly int distanceToAct = distanceToAct;
    public readonly FieldTile? positionToAct = positionToAct;

    /// <summary>
    /// The living stacks of the right side that the owner can target in this turn. The walk must leave one action point for the
    /// action itself.
    /// </summary>
    public static List<ActionTarget> Find(
        ActionTargetType type, CreatureStack? owner, BattlePlayerBase? player, IActionReach reach)
    {
        var found = new List<ActionTarget>();
        foreach (var stack in BattleScene.current.aliveCreatures)
        {
            if (!IsOfType(type, owner, player, stack))
                continue;
            var (distance, from) = (0, (FieldTile?)null);
            if (owner != null)
                distance = reach.GetDistanceToAct(stack.tile, out from);
            if (distance == 0 || (distance > 0 && distance < owner!.GetActionPoints()))
                found.Add(new ActionTarget(stack, distance, from));
        }
        return found;
    }

    /// <summary>Whether the target type includes a stack like this one.</summary>
    public static bool IsOfType(
        ActionTargetType type, CreatureStack? owner, BattlePlayerBase? player, CreatureStack stack) => type switch
        {
            ActionTargetType.Enemy => BattleScene.IsEnemy(owner, player, stack, null),
            ActionTargetType.Ally => BattleScene.IsAlly(owner, player, stack, null),
            ActionTargetType.AnyCreature => true,
            _ => false,
        };
}

/// <summary>An action, or the component that chooses its targets.</summary>
public interface IActionReach
{
    /// <summary>
    /// The number of steps to walk before the action can be used on a tile, and the tile where the walk ends: 0 without walking,
    /// -1 when out of reach.
    /// </summary>
    int GetDistanceToAct(FieldTile tile, out FieldTile? from);
}
