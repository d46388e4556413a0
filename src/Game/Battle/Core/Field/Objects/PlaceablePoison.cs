using System.Collections;

namespace Hexbanner;

/// <summary>
/// A poisoned tile. It damages stacks that enter it and ends their turn; a script removes it after some rounds.
/// </summary>
public sealed class PlaceablePoison : Activatable
{
    public ActionDamage damage;
    public int roundDuration;
    public int startRound;
    public AnimationBase? damageAnimation;

    public override bool isPassable => true;
    public override bool endsTurn => true;
    public override bool markAsTarget => false;

    public override IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator)
    {
        if (activator == null || activator.creature.flies)
            return null;
        if (damage.maxValue > 0)
        {
            activator.TakeActionDamage(null, null, damage, Fix64.One, animationSequence);
            animationSequence.PlayOn(activator, damageAnimation);
        }
        activator.skipTurn = true;
        return null;
    }
}
