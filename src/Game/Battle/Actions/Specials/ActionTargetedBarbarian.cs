namespace Hexbanner;

/// <summary>Charges along a line and hits the stacks on it, with less damage the farther away they are.</summary>
public class ActionTargetedBarbarian : TargetedCreatureAction
{
    public ActionDamage damage;
    public AnimationBase? animationEffect;

    /// <summary>The number of tiles behind the landing tile that are hit.</summary>
    public int count;

    public ProjectileDirectionAnimation? projectileAnimation;

    /// <summary>The direction of the charge behind its landing tile, when it is known beforehand.</summary>
    private int _direction = -1;

    /// <summary>The charge was stopped before it could hit.</summary>
    protected virtual bool isStopped => false;

    /// <summary>Whether stacks behind the landing tile are hit.</summary>
    protected virtual bool canStrike => true;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public int GetDirection(FieldTile? target) =>
        owner != null && target != null ? Lines.GetDirection(owner.tile, target) : -1;

    /// <summary>The owner stops on the tile in front of its target.</summary>
    public override void ProcessTarget(ref FieldTile? target)
    {
        _direction = StackOn(target) is null ? -1 : GetDirection(target);
        if (_direction >= 0)
            target = Step(target!, _direction, -1) ?? target;
    }

    private static FieldTile? Step(FieldTile tile, int direction, int steps) =>
        tile.field.GetTileAtIndex(tile.index + steps * Utilities.Directions[direction]);

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target)
    {
        var direction = Lines.GetDirection(from, target);
        if (direction < 0)
            return [];
        var landing = StackOn(target) is null ? target : Step(target, direction, -1) ?? target;
        return FindBeyond(landing, direction).Select(found => found.stack);
    }

    public override void Apply(FieldTile? target)
    {
        if (_direction < 0)
            _direction = GetDirection(target);
        if (_direction < 0 || (StackOn(target) is { } occupant && occupant != owner))
            return;
        var place = target!.transform.position;
        requiredOwner.SetPosition(place.X, place.Y);
        target.AttachStack(requiredOwner);
        if (!isStopped)
        {
            if (canStrike)
                StrikeBeyond(target);
            if (projectileAnimation != null)
                projectileAnimation.projectileDirection = count * Utilities.Directions[_direction];
            animationSequence?.Play(AnimationBase.GetAnimation(animationEffect), requiredOwner, animationTarget);
        }
        _direction = -1;
        BattleScene.current.AddAnimateTileActionsAction(requiredOwner);
    }

    private void StrikeBeyond(FieldTile landing)
    {
        foreach (var (stack, step) in FindBeyond(landing, _direction))
            Hit(stack, damage, GetFactor(step));
    }

    private IEnumerable<(CreatureStack stack, int step)> FindBeyond(FieldTile landing, int direction)
    {
        for (var step = 1; step <= count; step++)
            if (StackOn(Step(landing, direction, step)) is { } stack && BattleScene.IsEnemy(requiredOwner, stack))
                yield return (stack, step);
    }

    /// <summary>The damage factor after a number of steps.</summary>
    protected virtual Fix64 GetFactor(int step) => Fix64.One / step;
}
