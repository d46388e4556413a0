namespace Hexbanner;

/// <summary>Asks whoever lives on the target tile about an effect. Where nobody does, the answer is no.</summary>
public abstract class StackConditionalAnimation : ConditionalAnimation
{
    public CreatureStackEffectBuilder effect;
    public bool invertCondition;

    protected abstract bool IsMet(CreatureStack stack);

    protected override bool ResolveCondition() =>
        invertCondition != (target != null && target.creature is { isDead: false } stack && IsMet(stack));
}

/// <summary>Plays when the target can get an effect.</summary>
public sealed class EffectConditionalAnimation : StackConditionalAnimation
{
    protected override bool IsMet(CreatureStack stack) => effect.CanAffect(stack);
}

/// <summary>Plays when the target has an effect.</summary>
public sealed class EffectPresentConditionalAnimation : StackConditionalAnimation
{
    protected override bool IsMet(CreatureStack stack) => stack.FindEffect(effect.className) is not null;
}
