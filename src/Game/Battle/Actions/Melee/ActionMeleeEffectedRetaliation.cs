namespace Hexbanner;

/// <summary>Has another animation while the owner carries an effect; weak creatures don't strike back.</summary>
public sealed class ActionMeleeEffectedRetaliation : ActionMelee
{
    public string effectId = "";
    public AnimationBase? effectedAnimation;
    public int minRetaliationLevel;
}
