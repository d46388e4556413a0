namespace Hexbanner;

/// <summary>Strikes the enemies over whom the owner flies.</summary>
public sealed class ActionTeleportDragonBlack : ActionTeleport
{
    public ActionDamage damage;
    public AnimationBase? applyAnimation;
}
