namespace Hexbanner;

/// <summary>An ability that carries its rules for targets itself.</summary>
public abstract class LegacyCreatureAction : CreatureAction
{
    public ActionTargetType targetType;

    /// <summary>-1 without a limit.</summary>
    public int range = -1;

    public int rangeMin;

    public override ActionTargetType GetTargetType() => targetType;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        if (!IsWithinRange(target))
            return ActionTargetCheckInfo.None;
        var stack = target.creature;
        if (stack == null)
            return MarkEmptyTile(target);
        return retaliation || targetType == ActionTargetType.AnyCreature || IsOnTargetSide(stack)
            ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;
    }

    /// <summary>Steps over the field count, whoever stands there.</summary>
    private bool IsWithinRange(FieldTile target)
    {
        if (owner == null || (range < 0 && rangeMin <= 0))
            return true;
        var distance = BattleScene.current.GetDistance(target, owner.tile);
        return distance >= rangeMin && (range < 0 || distance <= range);
    }

    private ActionTargetCheckInfo MarkEmptyTile(FieldTile target)
    {
        if (!target.IsFreeFor(null))
            return ActionTargetCheckInfo.None;
        if (targetType.HasFlag(ActionTargetType.FreeTile))
            return ActionTargetCheckInfo.Action;
        return rangeMin > 0 && range != -1 ? ActionTargetCheckInfo.Hint : ActionTargetCheckInfo.None;
    }

    private bool IsOnTargetSide(CreatureStack stack)
    {
        if (owner == null || owner.player == null)
            return false;
        return (targetType.HasFlag(ActionTargetType.Ally) && BattleScene.IsAlly(owner, stack))
            || (targetType.HasFlag(ActionTargetType.Enemy) && BattleScene.IsEnemy(owner, stack));
    }
}
