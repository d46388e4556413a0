using System.Collections;

namespace Hexbanner;

// Shots between creatures at any position.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>From the weapon of one creature to the chest of another. The effect must belong to nobody.</summary>
    /// <param name="speed">Units a second.</param>
    private static IEnumerator Shoot(ShowcaseEffect projectile, Creature archer, Creature target, float speed = 850)
    {
        var (from, to) = (ChestOf(archer), ChestOf(target));
        from.X += (to.X > from.X ? 1 : -1) * BattleArt.Hand.X;
        yield return Fly(projectile, from, to, Math.Abs(to.X - from.X) / speed);
    }

    private static Vector3 ChestOf(Creature who) => who.transform.localPosition + new Vector3(0, BattleArt.Chest, -1);

    /// <summary>Runs coroutines one after the other, for events that trigger several steps.</summary>
    private static IEnumerator InOrder(params IEnumerator[] steps)
    {
        foreach (var each in steps)
            yield return each;
    }

    /// <summary>Resurrects a creature at a position and fades it in.</summary>
    private static IEnumerator Enter(Creature who, Vector3 at)
    {
        Revive(who, at);
        yield return FadeIn(Fade, who);
    }
}
