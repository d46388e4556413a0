using System.Collections;

namespace Hexbanner;

// Projectiles between any positions.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Moves a projectile between two points and hides it.</summary>
    private static IEnumerator Fly(ShowcaseEffect projectile, Vector3 from, Vector3 to, float seconds)
    {
        projectile.PointAlong(to - from);
        Place(projectile, from);
        projectile.Play();
        yield return Slide(projectile, from, to, seconds);
        // Non-looping effects end by themselves.
        if (projectile.loops)
            projectile.Stop();
    }

    /// <summary>Shoots from the weapon of one creature at the chest of another.</summary>
    /// <param name="projectile">Not attached to a creature.</param>
    /// <param name="speed">Units per second.</param>
    private static IEnumerator Shoot(ShowcaseEffect projectile, Creature archer, Creature target, float speed = 850)
    {
        var (from, to) = (ChestOf(archer), ChestOf(target));
        from.X += (to.X > from.X ? 1 : -1) * BattleArt.Hand.X;
        yield return Fly(projectile, from, to, Math.Abs(to.X - from.X) / speed);
    }

    private static Vector3 ChestOf(Creature who) => who.transform.localPosition + new Vector3(0, BattleArt.Chest, -1);

    /// <summary>Throws an object in an arc; it stays where it lands.</summary>
    private static IEnumerator Toss(Component thrown, Vector3 from, Vector3 to, float height, float seconds)
    {
        var middle = (from + to) / 2 + new Vector3(0, 2 * height, 0);
        (thrown as ShowcaseEffect)?.Play();
        yield return Change(seconds, part => Place(thrown, Utilities.Bezier(part, from, middle, to)));
    }

    /// <summary>A shot that triggers the target's hit animation.</summary>
    private static IEnumerator ProjectileSniperAnimate(Creature c, Creature enemy, ShowcaseEffect projectile) =>
        InOrder(Shoot(projectile, c, enemy), EnemyDamaged(enemy));

    /// <summary>A shot that hurts and adds a negative effect.</summary>
    private IEnumerator ProjectileAnimate(
        Creature c, Creature enemy, ShowcaseEffect projectile, ShowcaseEffect aim_effect, QvOpacityController effect_1)
    {
        yield return Shoot(projectile, c, enemy);
        Begin(MakeEffect(effect_1, wait: false), EnemyDamaged(enemy), VampCoroutine(aim_effect));
    }

    private static IEnumerator WizardAimCoroutine(Vector3 from, Vector3 to, ShowcaseEffect aim) =>
        Fly(aim, from, to, seconds: 0.5f);
}
