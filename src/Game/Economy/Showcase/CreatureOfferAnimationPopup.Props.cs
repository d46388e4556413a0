using System.Collections;

namespace Hexbanner;

// Thrown objects and stuns, shared by several scripts.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Throws an object in an arc; it stays where it lands.</summary>
    private static IEnumerator Toss(Component thrown, Vector3 from, Vector3 to, float height, float seconds)
    {
        var middle = (from + to) / 2 + new Vector3(0, 2 * height, 0);
        (thrown as ShowcaseEffect)?.Play();
        yield return Change(seconds, part => Place(thrown, Utilities.Bezier(part, from, middle, to)));
    }

    /// <summary>A hit that stuns the enemy until he recovers.</summary>
    private static IEnumerator Stun(Creature enemy, ShowcaseEffect stars)
    {
        enemy.SetIdleAnimation("e_unit_dazed", "");
        stars.Play();
        yield return EnemyDamaged(enemy);
    }

    private static void Recover(Creature enemy, ShowcaseEffect lasting)
    {
        enemy.SetIdleAnimation(enemy.idleAnimation, "");
        lasting.Stop();
    }
}
