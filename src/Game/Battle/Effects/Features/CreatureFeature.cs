namespace Hexbanner;

/// <summary>
/// A passive ability of a kind of creature. It stands on the creature's template, so its numbers and its
/// state belong to one stack, to which it gives one permanent effect. The effect's hooks do the work.
/// </summary>
public abstract class CreatureFeature : CreatureScript, ICreatureStackEffectBuilder
{
    public virtual bool CanAffect(CreatureStack? stack) => true;
    public abstract CreatureStackEffect CreateEffect();
    public CreatureStackEffectCookie? CreateEffectCookie() => null;
}

/// <summary>A passive's effect that previews show as a bonus beside the creature's own numbers.</summary>
public abstract class HighlightedFeatureEffect<TData>(TData data) : CreatureFeatureEffect<TData>(data)
{
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}
