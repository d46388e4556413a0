namespace Hexbanner;

/// <summary>What an ability can be aimed at, and how far away it may be.</summary>
public readonly struct TargetRule(ActionTargetType type, int range, int rangeMin)
{
    public ActionTargetType type { get; } = type;

    public bool hasLimits => range >= 0 || rangeMin > 0;

    public bool IsInRange(int distance) => distance >= rangeMin && (range < 0 || distance <= range);

    /// <summary>Steps over the field count, whoever stands there.</summary>
    private bool IsInRange(CreatureStack? owner, FieldTile target) =>
        owner == null || !hasLimits || IsInRange(BattleScene.current.GetDistance(target, owner.tile));

    /// <summary>
    /// Whether the stack is of a side at which the ability is aimed. Without an owner its own side counts.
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

    /// <summary>The answer about a tile, from where the owner stands. Who strikes back looks at no sides.</summary>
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

    /// <summary>Draws the outline of the range for a person who chooses a target, unless it spans the field.</summary>
    public void ShowRange(CreatureStack? owner, WaitingForPlayerActionState state)
    {
        var field = BattleScene.current.field;
        if (owner != null && range >= 1 && rangeMin < 1 && (range < field.rows || range < field.columns))
            state.BuildPerimeter(owner.tile.index, range);
    }
}
