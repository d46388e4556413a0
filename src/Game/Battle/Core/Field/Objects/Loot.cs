namespace Hexbanner;

/// <summary>An object on the ground that a stack collects when it stops there.</summary>
public class Loot : FieldChest
{
    public override bool canBePassedThrough => true;
    public override bool isPassable => true;
}

/// <summary>Plays an animation on the stack when none of the effects was applied.</summary>
public sealed class LootDefaultAnimation : Loot
{
    public AnimationBase? defaultAnimation;

    public override void ApplyEffects(AnimationSequence animationSequence, CreatureStack? activator)
    {
        if (!ApplyEach(animationSequence, activator) && activator != null)
            animationSequence.PlayOn(activator, defaultAnimation);
    }
}

/// <summary>Applies one of its effects, chosen randomly by their probabilities.</summary>
public sealed class LootRandomEffect : Loot
{
    public override void ApplyEffects(AnimationSequence animationSequence, CreatureStack? activator)
    {
        if (effects is { Length: > 0 })
            effects[effects.PickByWeight()].Apply(null, activator, 1, animationSequence);
    }
}
