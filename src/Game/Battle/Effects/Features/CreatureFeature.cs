namespace Hexbanner;

/// <summary>
/// A passive ability of a kind of creature. A component of the creature's template, so each stack has its own copy with its own
/// state. It adds one permanent effect to the stack, whose hooks implement the ability.
/// </summary>
public abstract class CreatureFeature : CreatureScript, ICreatureStackEffectBuilder
{
    public virtual bool CanAffect(CreatureStack? stack) => true;
    public abstract CreatureStackEffect CreateEffect();
    public CreatureStackEffectCookie? CreateEffectCookie() => null;
}

/// <summary>The effect of a passive ability that previews list as a separate bonus.</summary>
public abstract class HighlightedFeatureEffect<TData>(TData data) : CreatureFeatureEffect<TData>(data)
{
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}
