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

    /// <summary>The distance to the chosen tile.</summary>
    private int _run;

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
        _run = GetRun(target!);
        _direction = StackOn(target) is null ? -1 : GetDirection(target);
        if (_direction >= 0)
            target = Step(target!, _direction, -1) ?? target;
    }

    private static FieldTile? Step(FieldTile tile, int direction, int steps) =>
        tile.field.GetTileAtIndex(tile.index + steps * Utilities.Directions[direction]);

    protected int GetRun(FieldTile target) => owner != null ? BattleScene.current.GetDistance(owner.tile, target) : 1;

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target)
    {
        var direction = Lines.GetDirection(from, target);
        if (direction < 0)
            return [];
        var landing = StackOn(target) is null ? target : Step(target, direction, -1) ?? target;
        return FindBeyond(landing, direction, GetRun(target));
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
                foreach (var hit in FindBeyond(target, _direction, _run))
                    Hit(hit);
            if (projectileAnimation != null)
                projectileAnimation.projectileDirection = count * Utilities.Directions[_direction];
            animationSequence?.Play(AnimationBase.GetAnimation(animationEffect), requiredOwner, animationTarget);
        }
        _direction = -1;
        BattleScene.current.AddAnimateTileActionsAction(requiredOwner);
    }

    private IEnumerable<ActionHit> FindBeyond(FieldTile landing, int direction, int run)
    {
        for (var step = 1; step <= count; step++)
            if (StackOn(Step(landing, direction, step)) is { } stack && BattleScene.IsEnemy(requiredOwner, stack))
                yield return new(stack, damage.CreateDamageInput(GetFactor(step, run)));
    }

    /// <summary>The damage factor for a stack some steps behind the landing tile.</summary>
    protected virtual Fix64 GetFactor(int step, int run) => Fix64.One / step;
}
