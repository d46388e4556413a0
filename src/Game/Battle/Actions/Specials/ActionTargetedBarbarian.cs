namespace Hexbanner;

/// <summary>Charges along a line and strikes who stands there, the farther the less.</summary>
public class ActionTargetedBarbarian : TargetedCreatureAction
{
    public ActionDamage damage;
    public AnimationBase? animationEffect;

    /// <summary>Tiles beyond the landing that are struck.</summary>
    public int count;

    public ProjectileDirectionAnimation? projectileAnimation;

    /// <summary>Where the charge goes on after its landing, when that is known beforehand.</summary>
    private int _direction = -1;

    /// <summary>Something has ended the charge before it could do harm.</summary>
    protected virtual bool isStopped => false;

    /// <summary>Whoever stands beyond the landing is struck.</summary>
    protected virtual bool canStrike => true;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public int GetDirection(FieldTile? target) =>
        owner != null && target != null ? Lines.GetDirection(owner.tile, target) : -1;

    /// <summary>The owner lands right before its target.</summary>
    public override void ProcessTarget(ref FieldTile? target)
    {
        _direction = StackOn(target) is null ? -1 : GetDirection(target);
        if (_direction >= 0)
            target = Step(target!, -1) ?? target;
    }

    private FieldTile? Step(FieldTile tile, int steps) =>
        tile.field.GetTileAtIndex(tile.index + steps * Utilities.Directions[_direction]);

    public override void Apply(FieldTile? target)
    {
        if (_direction < 0)
            _direction = GetDirection(target);
        if (_direction < 0 || (StackOn(target) is { } occupant && occupant != owner))
            return;
        var place = target!.transform.position;
        owner!.SetPosition(place.X, place.Y);
        target.AttachStack(owner);
        if (!isStopped)
        {
            if (canStrike)
                StrikeBeyond(target);
            if (projectileAnimation != null)
                projectileAnimation.projectileDirection = count * Utilities.Directions[_direction];
            animationSequence?.Play(AnimationBase.GetAnimation(animationEffect), owner, animationTarget);
        }
        _direction = -1;
        BattleScene.current.AddAnimateTileActionsAction(owner);
    }

    private void StrikeBeyond(FieldTile landing)
    {
        for (var step = 1; step <= count; step++)
            if (StackOn(Step(landing, step)) is { } stack && BattleScene.IsEnemy(owner!, stack))
                Hit(stack, damage, GetFactor(step));
    }

    /// <summary>What is left of the damage after some steps.</summary>
    protected virtual Fix64 GetFactor(int step) => Fix64.One / step;
}
