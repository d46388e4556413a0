/*
 * Shoots first and then rolls once to remove effects, so the dispel comes after the hit.
 */
namespace Hexbanner;

/// <summary>May remove positive effects from the target.</summary>
public sealed class ActionRangedHealer : ActionRanged
{
    public float dispelChance = 0.5f;
    public AnimationBase? dispelAnimation;

    public override void Apply(FieldTile? target)
    {
        base.Apply(target);
        var stack = StackOn(target);
        // The order matters: no random number is drawn without a stack, and the animation plays
        // only if RemoveEffects returns true.
        if (stack is not null && BattleScene.current.random.value <= dispelChance
            && BattleScene.current.RemoveEffects(stack, IsBlessing))
            animationSequence?.Play(AnimationBase.GetAnimation(dispelAnimation), owner, target);
    }

    /// <summary>
    /// Positive effects of another type stay, such as the Mechanics effect of ActionCharge.
    /// </summary>
    private static bool IsBlessing(CreatureStackEffect effect) =>
        effect.type == CreatureStackEffectType.Casted
        && effect.GetIndication() == CreatureStackEffectIndication.Positive;
}
