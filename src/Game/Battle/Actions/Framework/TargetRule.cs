namespace Hexbanner;

/// <summary>The targets of an ability, and its minimum and maximum range.</summary>
public readonly struct TargetRule(ActionTargetType type, int range, int rangeMin)
{
    public ActionTargetType type { get; } = type;

    public bool hasLimits => range >= 0 || rangeMin > 0;

    public bool IsInRange(int distance) => distance >= rangeMin && (range < 0 || distance <= range);

    /// <summary>The range is counted in steps between tiles; occupied ones don't matter.</summary>
    private bool IsInRange(CreatureStack? owner, FieldTile target) =>
        owner == null || !hasLimits || IsInRange(BattleScene.current.GetDistance(target, owner.tile));

    /// <summary>
    /// Whether the stack belongs to a side that the ability can target. Without an owner, <paramref name="player"/> decides who
    /// is a friend.
    /// </summary>
    public bool Accepts(CreatureStack? owner, CreatureStack stack, BattlePlayerBase? player = null)
    {
        if (type == ActionTargetType.AnyCreature)
            return true;
        if ((owner != null ? owner.player : player) == null)
            return false;
        return (type.HasFlag(ActionTargetType.Ally) && BattleScene.IsAlly(owner, player, stack, null))
            || (type.HasFlag(ActionTargetType.Enemy) && BattleScene.IsEnemy(owner, player, stack, null));
    }

    /// <summary>
    /// Whether a player could mean the stack on a tile. One of the wrong side isn't marked as refused, unless it is under control.
    /// </summary>
    public static bool CanMean(ActionTargetType type, CreatureStack? owner, BattlePlayerBase? player, FieldTile tile) =>
        tile.creature == null || (type & ActionTargetType.AnyCreature) == 0
        || (type == ActionTargetType.Ally && tile.creature.IsControlled())
        || new TargetRule(type, -1, 0).Accepts(owner, tile.creature, player);

    /// <summary>Whether a tile can be targeted from the owner's place. A retaliation ignores sides.</summary>
    public ActionTargetCheckInfo Mark(
        CreatureStack? owner, FieldTile target, bool retaliation, BattlePlayerBase? player = null)
    {
        var mark = target.creature == null ? MarkEmptyTile(target)
            : retaliation || Accepts(owner, target.creature, player) ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;
        return mark != ActionTargetCheckInfo.None && IsInRange(owner, target) ? mark : ActionTargetCheckInfo.None;
    }

    private ActionTargetCheckInfo MarkEmptyTile(FieldTile target)
    {
        if (!target.IsFreeFor(null))
            return ActionTargetCheckInfo.None;
        if (type.HasFlag(ActionTargetType.FreeTile))
            return ActionTargetCheckInfo.Action;
        return rangeMin > 0 && range != -1 ? ActionTargetCheckInfo.Hint : ActionTargetCheckInfo.None;
    }

    /// <summary>Highlights the border of the range while a player chooses a target.</summary>
    public void ShowRange(CreatureStack? owner, WaitingForPlayerActionState state)
    {
        if (owner != null && HasBorder(owner))
            state.BuildPerimeter(owner.tile.index, range);
    }

    /// <summary>Whether a part of the field is too far away.</summary>
    public bool HasBorder(CreatureStack owner)
    {
        var field = BattleScene.current.field;
        return range >= 1 && rangeMin < 1 && (range < field.rows || range < field.columns)
            && WaitingForPlayerActionState.FindPerimeter(BattleScene.current, owner.tile.index, range).Count > 0;
    }
}
