namespace Hexbanner;

/// <summary>Pulls its target with a hook to the tile next to the shooter.</summary>
public sealed class ActionRangedButcher : ActionRanged
{
    /// <summary>Creatures of higher levels can't be pulled.</summary>
    public int maxLevel;

    private CreatureStack? _pulled;

    /// <summary>The direction in which the target would be pulled, or -1 when the hook doesn't reach it.</summary>
    public int GetDirection(FieldTile? target) =>
        owner != null && StackOn(target) is { } stack && stack.creature.metadata.level <= maxLevel
            ? Lines.FindOpenLine(stack.tile, owner, static tile => tile.isPassableThrough2)
            : -1;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        GetDirection(target) < 0 || target.IsNextTo(requiredOwner.tile)
            ? ActionTargetCheckInfo.None
            : base.MarkTarget(target, retaliation);

    /// <summary>The hook pulls the target next to the shooter, so the distance doesn't reduce the damage.</summary>
    protected override Fix64 GetDamageFactor(FieldTile? target) => Fix64.One;

    public override void Apply(FieldTile? target)
    {
        var direction = GetDirection(target);
        if (direction < 0)
            return;
        _pulled = target!.creature;
        var end = target.field.GetTileAtIndex(requiredOwner.tile.index - Utilities.Directions[direction])!;
        end.AttachStack(_pulled!);
        Shoot(end, Fix64.One);
    }

    public override void FinishAction()
    {
        if (_pulled != null)
            BattleScene.current.AddAction(KnockBack.CheckPlacables(_pulled));
        _pulled = null;
        base.FinishAction();
    }
}
