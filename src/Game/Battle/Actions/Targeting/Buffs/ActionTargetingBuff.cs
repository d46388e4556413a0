namespace Hexbanner;

/// <summary>
/// Stacks by side and range. Subclasses refuse targets by overriding <see cref="BadCondiitons"/>, or <see cref="Accepts"/> when
/// no message is wanted.
/// </summary>
public class ActionTargetingBuff : ActionTargetingBase
{
    public ActionTargetType targetType;

    /// <summary>-1 when unlimited; 0 for the owner alone.</summary>
    public int range = -1;

    private TargetRule targetRule => new(targetType, range, 0);

    protected int casterCount => owner != null ? owner.count : 1;

    public override ActionTargetType GetTargetType() => targetType;

    /// <summary>The number of steps to walk until a tile is within range, and the tile where the walk ends.</summary>
    public static int GetDistanceToAct(CreatureStack? stack, FieldTile tile, int range, out FieldTile? from)
    {
        from = stack != null ? stack.tile : null;
        if (stack == null || range < 0 || stack.tile == tile)
            return 0;
        if (range > 0)
            return Approach.FindPlaceInRange(stack, tile, range, out from);
        var steps = tile.IsFreeForCreature(stack.creature)
            ? BattleScene.current.GetDistance(stack.tile, tile, stack)
            : BattleScene.Unreachable;
        from = steps == BattleScene.Unreachable ? null : tile;
        return from is null ? -1 : steps;
    }

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        GetDistanceToAct(owner, tile, range, out from);

    public override ActionTargetCheckInfo CheckTarget(FieldTile target)
    {
        var mark = MarkBySide(target);
        return mark == ActionTargetCheckInfo.None || target.creature == null || Accepts(target.creature)
            ? mark
            : ActionTargetCheckInfo.None;
    }

    /// <summary>The result by side and range alone.</summary>
    protected ActionTargetCheckInfo MarkBySide(FieldTile target) =>
        targetType == ActionTargetType.Ally && target.creature != null && target.creature.IsControlled()
            ? ActionTargetCheckInfo.None
            : targetRule.Mark(owner, target, false, player);

    /// <summary>Whether a stack of the right side can be targeted.</summary>
    protected virtual bool Accepts(CreatureStack stack) =>
        BadCondiitons(stack.creature.metadata, stack.creature) is null;

    /// <summary>The reason why the action can't target this creature, or null.</summary>
    protected virtual Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) => null;

    /// <summary>Whether a message explains the refusal on this tile.</summary>
    protected virtual bool Explains(FieldTile tile) => MarkBySide(tile) != ActionTargetCheckInfo.None;

    protected override Refusal? FindRefusal(FieldTile tile)
    {
        if (tile.creature == null)
            return null;
        if (targetType == ActionTargetType.Ally && tile.creature.IsControlled())
            return Refusal.Controlled;
        if (CheckTarget(tile) != ActionTargetCheckInfo.None
            && action.FilterTarget(tile) == ActionFilterTargetReason.Immunity)
            return Refusal.Resistance;
        return Explains(tile) ? BadCondiitons(tile.creature.creature.metadata, tile.creature.creature) : null;
    }

    public override void StartWaitingState(WaitingForPlayerActionState state) => targetRule.ShowRange(owner, state);
}
