namespace Hexbanner;

/// <summary>Plays another animation while the owner has an effect.</summary>
public class ActionMeleeEffected : ActionMelee
{
    public string effectId = "";
    public AnimationBase? effectedAnimation;

    public override IAnimation? ResolveAnimation() =>
        effectedAnimation != null && owner != null && owner.FindEffect(effectId) is not null
            ? AnimationBase.GetAnimation(effectedAnimation)
            : base.ResolveAnimation();
}
