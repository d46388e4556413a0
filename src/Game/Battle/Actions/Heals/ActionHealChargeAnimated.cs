namespace Hexbanner;

/// <summary>Glows while it is ready.</summary>
public sealed class ActionHealChargeAnimated : ActionHeal
{
    public AnimationBase? chardedAnimation;
}
