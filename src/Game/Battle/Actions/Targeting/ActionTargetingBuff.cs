namespace Hexbanner;

/// <summary>
/// Stacks by side and range. What the strategies that derive from it have against a stack they say with
/// <see cref="BadCondiitons"/>, or with <see cref="Accepts"/> where people are told nothing.
/// </summary>
public class ActionTargetingBuff : ActionTargetingBase
{
    public ActionTargetType targetType;

    /// <summary>-1 without a limit; 0 for the owner alone.</summary>
    public int range = -1;

    private TargetRule targetRule => new(targetType, range, 0);

    protected int casterCount => owner != null ? owner.count : 1;

    public override ActionTargetType GetTargetType() => targetType;

    /// <summary>Steps to walk until a tile is within range, and where they end.</summary>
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

    /// <summary>The answer by side and range alone.</summary>
    protected ActionTargetCheckInfo MarkBySide(FieldTile target) =>
        targetType == ActionTargetType.Ally && target.creature != null && target.creature.IsControlled()
            ? ActionTargetCheckInfo.None
            : targetRule.Mark(owner, target, false, player);

    /// <summary>Whether a stack of the right side can be chosen.</summary>
    protected virtual bool Accepts(CreatureStack stack) =>
        BadCondiitons(stack.creature.metadata, stack.creature) is null;

    /// <summary>What speaks against a creature's stack.</summary>
    protected virtual Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) => null;

    /// <summary>Whether people are told on this tile what speaks against the stack.</summary>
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
