namespace Hexbanner;

/// <summary>A poisoned spot. Whoever walks onto it is hurt and ends its turn; a script removes it in time.</summary>
public sealed class PlaceablePoison : Activatable
{
    public ActionDamage damage;
    public int roundDuration;
    public int startRound;
    public AnimationBase? damageAnimation;

    public override bool isPassable => true;
    public override bool markAsTarget => false;
}
