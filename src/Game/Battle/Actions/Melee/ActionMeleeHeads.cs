namespace Hexbanner;

/// <summary>
/// Attacks with several heads. Each event of the animation is the hit of one head against its own tile; friends of the owner
/// aren't hit unless they are the target.
/// </summary>
public abstract class ActionMeleeHeads : ActionMelee
{
    private FieldTile?[] _targets = [];
    private int _counter;

    private FieldTile? _mainTarget;

    /// <summary>The tiles, in the order of the hits.</summary>
    protected abstract FieldTile?[] FindTargets(FieldTile from, bool isLookingLeft);

    protected static FieldTile? Neighbour(FieldTile from, int x, int y) =>
        from.field.GetTileAtIndex(from.index + new IntVector2(x, y));

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        FindTargets(from, target.transform.position.X < from.transform.position.X)
            .Select(tile => FindVictim(tile, target)).OfType<CreatureStack>()
            .Select(stack => new ActionHit(stack, GetDamage(stack.tile == target).CreateDamageInput(Fix64.One)));

    private CreatureStack? FindVictim(FieldTile? tile, FieldTile? aim) =>
        StackOn(tile) is { } stack && (tile == aim || BattleScene.IsEnemy(requiredOwner, stack)) ? stack : null;

    public override void StartAction(FieldTile? target)
    {
        base.StartAction(target);
        _mainTarget = target;
        _targets = FindTargets(requiredOwner.tile, requiredOwner.creature.isLookingLeft);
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
        if (FindVictim(target, _mainTarget) is { } stack)
            Hit(stack, GetDamage(target == _mainTarget), Fix64.One);
    }

    protected virtual ActionDamage GetDamage(bool isMainTarget) => damage;

    /// <summary>The remaining heads still attack when the owner takes damage.</summary>
    public override bool InterruptAnimation() => false;
}
