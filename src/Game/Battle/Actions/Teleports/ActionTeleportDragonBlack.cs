/*
 * Collects the enemies between the owner and the landing tile when the action starts, then works
 * through them in Apply before the teleport itself. `_order` and `_below` carry this progress
 * between calls, so StartAction has to reset both before the first Apply.
 */
namespace Hexbanner;

/// <summary>Hits the enemies over which the owner flies.</summary>
public sealed class ActionTeleportDragonBlack : ActionTeleport
{
    public ActionDamage damage;
    public AnimationBase? applyAnimation;

    /// <summary>The hits on the line, the nearest first.</summary>
    private readonly List<ActionHit> _below = [];

    /// <summary>The number of animation events that have passed: one for each enemy, and one for the landing.</summary>
    private int _order;

    protected override int applyCount => _below.Count + 1;

    public override void StartAction(FieldTile? target)
    {
        base.StartAction(target);
        _order = 0;
        _below.Clear();
        _below.AddRange(FindHits(requiredOwner.tile, target!));
    }

    public override ActionDamage GetDamageDisplayInfo() => damage;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    /// <summary>
    /// Both ends are left out: for a flight of 4 steps, only the tiles at steps 1, 2 and 3 are
    /// checked.
    /// </summary>
    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target)
    {
        var direction = Lines.GetDirection(from, target);
        for (var i = 1; i < Lines.CountSteps(from, target); i++)
            if (StackOn(from.field.GetTileAtIndex(from.index + i * Utilities.Directions[direction])) is { } stack
                && BattleScene.IsEnemy(requiredOwner, stack))
                yield return new(stack, GetDamageInput(target));
    }

    public override void Apply(FieldTile? target)
    {
        // With allowMultipleApply each call handles one moment: for two enemies, calls 0 and 1
        // strike and call 2 lands. Otherwise a single call runs through all three. Further calls
        // do nothing.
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

    private void Strike(in ActionHit hit)
    {
        // Read before the hit, so that the animation plays where the stack stood, whatever the hit
        // does to it.
        var tile = hit.stack.tile;
        Hit(hit);
        animationSequence?.Play(AnimationBase.GetAnimation(applyAnimation), hit.stack, tile);
    }
}
