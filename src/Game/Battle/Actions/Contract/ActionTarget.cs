namespace Hexbanner;

/// <summary>A stack that can be targeted, and the tile from which the action is used.</summary>
public readonly struct ActionTarget(CreatureStack stack, int distanceToAct, FieldTile? positionToAct)
{
    public readonly CreatureStack stack = stack;
    public readonly int distanceToAct = distanceToAct;
    public readonly FieldTile? positionToAct = positionToAct;

    /// <summary>As <see cref="ActionBase.GetDistanceToAct"/>.</summary>
    public delegate int DistanceToAct(FieldTile tile, out FieldTile? from);

    /// <summary>
    /// The living stacks of the right side that the owner can target in this turn. The walk must leave one action point for the
    /// action itself.
    /// </summary>
    public static IEnumerable<ActionTarget> Enumerate(
        ActionTargetType type, CreatureStack? owner, BattlePlayerBase? player, DistanceToAct distanceToAct)
    {
        var creatures = BattleScene.current.aliveCreatures;
        for (var i = 0; i < creatures.Count; i++)
        {
            var stack = creatures[i];
            if (!IsOfType(type, owner, player, stack))
                continue;
            if (owner == null)
            {
                yield return new ActionTarget(stack, 0, null);
                continue;
            }
            var distance = distanceToAct(stack.tile, out var from);
            if (distance == 0 || (distance > 0 && distance < owner.GetActionPoints()))
                yield return new ActionTarget(stack, distance, from);
        }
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
