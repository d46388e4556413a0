namespace Hexbanner;

/// <summary>Has another animation while the owner carries an effect.</summary>
public sealed class ActionMeleeEffected : ActionMelee
{
    public string effectId = "";
    public AnimationBase? effectedAnimation;
}
