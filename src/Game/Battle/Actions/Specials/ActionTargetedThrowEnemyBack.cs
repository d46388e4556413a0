/*
 * Damages a stack, adds effects and then moves it along the direction that KnockBack finds between
 * owner and target.
 */
namespace Hexbanner;

/// <summary>Hits a stack and pushes it one tile back.</summary>
public sealed class ActionTargetedThrowEnemyBack : TargetedCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public int GetDirection(FieldTile target) => owner != null ? KnockBack.GetDirection(owner, target) : -1;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack || damage.maxValue <= 0)
            return;
        var direction = GetDirection(target!);
        // Checked before the hit: without an owner or a direction there is no damage either.
        if (direction < 0)
            return;
        Hit(stack, damage, Fix64.One);
        AddEffects(stack, effects);
        // A stack that the hit killed isn't moved.
        if (!stack.isDead)
            RunAlong(KnockBack.MoveOnDamage(stack, direction));
    }
}
