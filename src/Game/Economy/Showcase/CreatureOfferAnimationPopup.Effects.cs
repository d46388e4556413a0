using System.Collections;

namespace Hexbanner;

// What happens in many showcases.
public abstract partial class CreatureOfferAnimationPopup
{
    private const string Attack = "e_unit_attack", Special = "e_unit_special", Damage = "e_unit_damage";

    /// <summary>Seconds.</summary>
    private const float Fade = 0.5f;

    /// <summary>Plays an effect and waits for its end.</summary>
    private static IEnumerator VampCoroutine(AnimationBase vamp)
    {
        vamp.Play();
        while (!vamp.isFinished)
            yield return null;
    }

    private static IEnumerator EnemyDamaged(Creature enemy) => Act(enemy, Damage);

    private static IEnumerator EnemyHide(params Component[] who) => FadeOut(Fade, who);

    /// <summary>Falls, and is gone.</summary>
    private static IEnumerator MakeDead(Creature enemy)
    {
        yield return MakeDeadVisible(enemy);
        yield return FadeOut(Fade, enemy);
    }

    /// <summary>Falls; the body stays.</summary>
    private static IEnumerator MakeDeadVisible(Creature enemy)
    {
        yield return Watch(enemy.SetDead(false));
    }

    /// <summary>Brings back a body that lies there.</summary>
    private static IEnumerator MakeVisible(Creature enemy, float additionalTime)
    {
        enemy.SetAlive();
        yield return FadeIn(Fade + additionalTime, enemy.opacityController!);
    }

    private static IEnumerator Resurrect(Creature creature)
    {
        FindOuterNode(creature).opacity = 1;
        creature.Look(left: false);
        yield return Act(creature, "e_unit_resurrect");
    }

    /// <summary>A hit throws it back.</summary>
    private static IEnumerator MoveOnDamage(Creature enemy)
    {
        var place = enemy.transform.localPosition;
        yield return Slide(enemy, place, place + new Vector3(100, 0, 0), 0.25f);
    }

    /// <summary>Shows a sign of something good, such as a boot with an arrow.</summary>
    private static IEnumerator MakeEffect(QvOpacityController sign, bool wait) => Rise(sign, 22, wait ? 1 : 0);

    /// <summary>A hit that leaves something bad behind: the enemy disappears with the sign.</summary>
    private static IEnumerator MakeSlow(Creature enemy, QvOpacityController sign, bool wait)
    {
        yield return EnemyDamaged(enemy);
        yield return Rise(sign, 30, wait ? 1 : 0, enemy);
    }

    private static IEnumerator MakeLabelEffect(QvOpacityController eff) => Rise(eff, 18, 0.4f);

    private static IEnumerator GornEffect(QvOpacityController gorn) => Rise(gorn, 30, 0);

    /// <summary>A sign rises, hangs for some seconds, and fades with those who go with it.</summary>
    private static IEnumerator Rise(QvOpacityController sign, float height, float seconds, params Component[] others)
    {
        var place = sign.transform.localPosition;
        yield return Change(Fade, part =>
        {
            sign.opacity = part;
            Place(sign, place + new Vector3(0, height * part * part, 0));
        });
        if (seconds > 0)
            yield return Wait(seconds);
        yield return FadeOut(Fade, [sign, .. others]);
        Place(sign, place);
    }

    /// <summary>Something flies from here to there, and is gone.</summary>
    private static IEnumerator Fly(ShowcaseEffect projectile, Vector3 from, Vector3 to, float seconds)
    {
        projectile.PointAlong(to - from);
        Place(projectile, from);
        projectile.Play();
        yield return Slide(projectile, from, to, seconds);
        // What burns or bursts ends by itself.
        if (projectile.goesRound)
            projectile.Stop();
    }

    /// <summary>A shot that hurts.</summary>
    private static IEnumerator ProjectileSniperAnimate(Creature c, Creature enemy, ShowcaseEffect projectile) =>
        InOrder(Shoot(projectile, c, enemy), EnemyDamaged(enemy));

    private static IEnumerator WizardAimCoroutine(Vector3 from, Vector3 to, ShowcaseEffect aim) => Fly(aim, from, to, 0.5f);
}
