namespace Hexbanner;

/// <summary>Shows when the target is immune to its effect.</summary>
public sealed class ActionMeleeZombie : ActionMelee
{
    public AnimationBase? immunityAnimation;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is { } stack && effects is [{ effect: { } builder }, ..] && IsImmune(stack, builder))
            animationSequence.PlayOn(stack, immunityAnimation);
        base.Apply(target);
    }

    private static bool IsImmune(CreatureStack stack, CreatureStackEffectBuilder builder) =>
        stack.effects.Exists(effect => effect.CheckIncomingEffect(builder) == ActionFilterTargetReason.Immunity);
}
