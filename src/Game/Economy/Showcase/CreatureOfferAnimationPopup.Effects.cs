using System.Collections;

namespace Hexbanner;

// Effects and reactions shared by many scripts.
public abstract partial class CreatureOfferAnimationPopup
{
    private const string Attack = "e_unit_attack", Special = "e_unit_special", Damage = "e_unit_damage";

    /// <summary>In seconds.</summary>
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

    /// <summary>Plays the death animation and hides the creature.</summary>
    private static IEnumerator MakeDead(Creature enemy)
    {
        yield return MakeDeadVisible(enemy);
        yield return FadeOut(Fade, enemy);
    }

    /// <summary>Plays the death animation; the body stays visible.</summary>
    private static IEnumerator MakeDeadVisible(Creature enemy)
    {
        yield return Watch(enemy.SetDead(false));
    }

    /// <summary>Resurrects a creature whose body is visible.</summary>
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

    /// <summary>Pushes the creature back after a hit.</summary>
    private static IEnumerator MoveOnDamage(Creature enemy)
    {
        var place = enemy.transform.localPosition;
        yield return Slide(enemy, place, place + new Vector3(100, 0, 0), 0.25f);
    }

    /// <summary>Shows the icon of a positive effect above a creature.</summary>
    private static IEnumerator MakeEffect(QvOpacityController sign, bool wait) => Rise(sign, 22, wait ? 1 : 0);

    /// <summary>Shows the icon of a negative effect after a hit, and fades it out together with the creature.</summary>
    private static IEnumerator MakeSlow(Creature enemy, QvOpacityController sign, bool wait)
    {
        yield return EnemyDamaged(enemy);
        yield return Rise(sign, 30, wait ? 1 : 0, enemy);
    }

    private static IEnumerator MakeLabelEffect(QvOpacityController eff) => Rise(eff, 18, 0.4f);

    private static IEnumerator GornEffect(QvOpacityController gorn) => Rise(gorn, 30, 0);

    /// <summary>Raises an icon, shows it for some seconds, and fades it out together with other objects.</summary>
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

    /// <summary>Moves a projectile between two points and hides it.</summary>
    private static IEnumerator Fly(ShowcaseEffect projectile, Vector3 from, Vector3 to, float seconds)
    {
        projectile.PointAlong(to - from);
        Place(projectile, from);
        projectile.Play();
        yield return Slide(projectile, from, to, seconds);
        // Non-looping effects end by themselves.
        if (projectile.goesRound)
            projectile.Stop();
    }

    /// <summary>A shot that triggers the target's hit animation.</summary>
    private static IEnumerator ProjectileSniperAnimate(Creature c, Creature enemy, ShowcaseEffect projectile) =>
        InOrder(Shoot(projectile, c, enemy), EnemyDamaged(enemy));

    private static IEnumerator WizardAimCoroutine(Vector3 from, Vector3 to, ShowcaseEffect aim) => Fly(aim, from, to, 0.5f);
}
