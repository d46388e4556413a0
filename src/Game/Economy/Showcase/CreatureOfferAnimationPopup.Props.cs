using System.Collections;

namespace Hexbanner;

// What several showcases share that isn't a plain hit or shot.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Something is thrown in an arc, and stays where it lands.</summary>
    private static IEnumerator Toss(Component thrown, Vector3 from, Vector3 to, float height, float seconds)
    {
        var middle = (from + to) / 2 + new Vector3(0, 2 * height, 0);
        (thrown as ShowcaseEffect)?.Play();
        yield return Change(seconds, part => Place(thrown, Utilities.Bezier(part, from, middle, to)));
    }

    /// <summary>A hit after which somebody sees stars, until he recovers.</summary>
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
