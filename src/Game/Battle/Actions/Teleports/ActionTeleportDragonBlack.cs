namespace Hexbanner;

/// <summary>Strikes the enemies over whom the owner flies.</summary>
public sealed class ActionTeleportDragonBlack : ActionTeleport
{
    public ActionDamage damage;
    public AnimationBase? applyAnimation;

    /// <summary>Whom it passes, the nearest first.</summary>
    private readonly List<CreatureStack> _below = [];

    /// <summary>The moments of this flight that are over: there is one for each enemy, and one for the landing.</summary>
    private int _order;

    protected override int applyCount => _below.Count + 1;

    public override void StartAction(FieldTile? target)
    {
        base.StartAction(target);
        _order = 0;
        _below.Clear();
        var (start, direction) = (owner!.tile, Lines.GetDirection(owner.tile, target!));
        for (var i = 1; i < Lines.CountSteps(start, target!); i++)
            if (StackOn(start.field.GetTileAtIndex(start.index + i * Utilities.Directions[direction])) is { } stack
                && BattleScene.IsEnemy(owner, stack))
                _below.Add(stack);
    }

    public override void Apply(FieldTile? target)
    {
        do
        {
            var moment = _order++;
            if (moment < _below.Count)
                Strike(_below[moment]);
            else if (moment == _below.Count)
                base.Apply(target);
        }
        while (!allowMultipleApply && _order <= _below.Count);
    }

    private void Strike(CreatureStack stack)
    {
        var tile = stack.tile;
        Hit(stack, damage, Fix64.One);
        animationSequence?.Play(AnimationBase.GetAnimation(applyAnimation), stack, tile);
    }
}
