namespace Hexbanner;

/// <summary>
/// A creature with many heads. Each moment of its animation is the blow of one of them, against a tile of its
/// own; friends of the owner are spared unless the attack is aimed at them.
/// </summary>
public abstract class ActionMeleeHeads : ActionMelee
{
    private FieldTile?[] _targets = [];
    private int _counter;

    protected FieldTile? _mainTarget { get; private set; }

    /// <summary>The tiles in the order of the blows. The owner faces its target already.</summary>
    protected abstract FieldTile?[] FindTargets(CreatureStack owner);

    protected static FieldTile? Neighbour(CreatureStack owner, int x, int y) =>
        owner.tile.field.GetTileAtIndex(owner.tile.index + new IntVector2(x, y));

    public override void StartAction(FieldTile? target)
    {
        base.StartAction(target);
        _mainTarget = target;
        _targets = FindTargets(owner!);
        _counter = 0;
    }

    public override bool TryApply(FieldTile? target)
    {
        if (_counter >= _targets.Length)
            return false;
        targetTile = _targets[_counter++];
        if (targetTile is not null)
            base.TryApply(targetTile);
        return true;
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is { } stack && (target == _mainTarget || BattleScene.IsEnemy(owner!, stack)))
            Hit(stack, GetDamage(target!), Fix64.One);
    }

    protected virtual ActionDamage GetDamage(FieldTile target) => damage;

    /// <summary>The other heads strike on, whatever the owner suffers meanwhile.</summary>
    public override bool InterruptAnimation() => false;
}
