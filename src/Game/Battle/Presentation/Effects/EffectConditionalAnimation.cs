namespace Hexbanner;

/// <summary>
/// Plays depending on an effect of the living stack on the target tile. Without a stack the condition is false.
/// </summary>
public abstract class StackConditionalAnimation : ConditionalAnimation
{
    public CreatureStackEffectBuilder effect;
    public bool invertCondition;

    protected abstract bool IsMet(CreatureStack stack);

    protected override bool ResolveCondition() =>
        invertCondition != (target != null && target.creature is { isDead: false } stack && IsMet(stack));
}

/// <summary>Plays if the target isn't immune to an effect.</summary>
public sealed class EffectConditionalAnimation : StackConditionalAnimation
{
    protected override bool IsMet(CreatureStack stack) => effect.CanAffect(stack);
}

/// <summary>Plays if the target has an effect.</summary>
public sealed class EffectPresentConditionalAnimation : StackConditionalAnimation
{
    protected override bool IsMet(CreatureStack stack) => stack.FindEffect(effect.className) is not null;
}
