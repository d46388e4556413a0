namespace Hexbanner;

/// <summary>Glows while it is ready.</summary>
public sealed class ActionRangedChargeAnimated : ActionRanged
{
    public AnimationBase? chargedAnimation;
}
