namespace Hexbanner;

/// <summary>Every few strikes one is a burst, with its own damage.</summary>
public sealed class ActionMeleeBurst : ActionMelee
{
    /// <summary>0 without bursts.</summary>
    public int hitsTilBurst;

    public AnimationBase? burstAnimation;
    public ActionDamage burstDamage;
}
