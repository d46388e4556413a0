namespace Hexbanner;

/// <summary>Plays an animation when the target is immune to its effect.</summary>
public sealed class ActionMeleeZombie : ActionMelee
{
    public AnimationBase? immunityAnimation;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is { } stack && effects is [{ effect: { } builder }, ..] && stack.Refuses(builder))
            animationSequence.PlayOn(stack, immunityAnimation);
        base.Apply(target);
    }
}
