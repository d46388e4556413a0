using System.Collections;

namespace Hexbanner;

// Shots between creatures, wherever they stand.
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

    /// <summary>One after the other, where a moment sets off more than one thing.</summary>
    private static IEnumerator InOrder(params IEnumerator[] steps)
    {
        foreach (var each in steps)
            yield return each;
    }

    /// <summary>Brings a creature to life at its place, and fades it in.</summary>
    private static IEnumerator Enter(Creature who, Vector3 at)
    {
        Revive(who, at);
        yield return FadeIn(Fade, who);
    }
}
