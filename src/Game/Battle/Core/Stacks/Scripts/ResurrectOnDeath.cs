namespace Hexbanner;

/// <summary>The stack comes back once, with a part of the creatures that it started with.</summary>
public sealed class ResurrectOnDeath : CreatureScript, ICreatureStackEffectBuilder
{
    public float factor = 0.5f;
    public AnimationBase? resurrectAnimation;

    public CreatureStackEffect? CreateEffect() => throw new NotImplementedException();
    public CreatureStackEffectCookie? CreateEffectCookie() => null;
    public bool CanAffect(CreatureStack? stack) => stack == this.stack;
}
