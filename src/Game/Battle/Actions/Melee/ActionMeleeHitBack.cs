/*
 * Strikes, then pushes a surviving target if KnockBack finds a direction; with no stack or no
 * maximum damage it does nothing.
 */
namespace Hexbanner;

/// <summary>Pushes the target one tile back.</summary>
public sealed class ActionMeleeHitBack : ActionMelee
{
    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack || damage.maxValue <= 0)
            return;
        var direction = KnockBack.GetDirection(requiredOwner, target!);
        Hit(stack, damage, Fix64.One);
        // A negative direction means no push.
        if (!stack.isDead && direction >= 0)
            RunAlong(KnockBack.MoveOnDamage(stack, direction));
    }
}
