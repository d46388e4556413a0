/*
 * Strikes the stack on a tile once, with the same factor of one for the real hit and for the
 * damage input.
 */
namespace Hexbanner;

/// <summary>A simple hit. Effects are rolled before the damage and added after it.</summary>
public sealed class ActionTargetedSimple : TargetedCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    protected override IEnumerable<ActionEffect> targetEffects => effects ?? [];

    public override ActionDamage GetDamageDisplayInfo() => damage;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public override void Apply(FieldTile? target)
    {
        // Without a stack on targetTile the action ends before anything is rolled or dealt.
        if (StackOn(targetTile) is not { } stack)
            return;
        var rolled = effects.PreAnimate(stack, animationSequence);
        Hit(stack, damage, Fix64.One);
        rolled.Apply(player, stack, casterCount, animationSequence);
    }
}
