using System.Collections;

namespace Hexbanner;

// Effects and reactions shared by many scripts.
public abstract partial class CreatureOfferAnimationPopup
{
    private const string Attack = "e_unit_attack", Special = "e_unit_special", Damage = "e_unit_damage";

    /// <summary>Plays an effect and waits for its end.</summary>
    private static IEnumerator VampCoroutine(AnimationBase vamp)
    {
        vamp.Play();
        while (!vamp.isFinished)
            yield return null;
    }

    private static IEnumerator EnemyDamaged(Creature enemy) => Act(enemy, Damage);

    private static IEnumerator EnemyHide(params Component[] who) => FadeOut(who);

    /// <summary>Plays the death animation and hides the creature.</summary>
    private static IEnumerator MakeDead(Creature enemy)
    {
        yield return MakeDeadVisible(enemy);
        yield return FadeOut(enemy);
    }

    /// <summary>Plays the death animation; the body stays visible.</summary>
    private static IEnumerator MakeDeadVisible(Creature enemy)
    {
        yield return Watch(enemy.SetDead(false));
        // On the battlefield bodies become translucent at once, which would flicker here.
        enemy.opacityController!.opacity = 1;
    }

    private static IEnumerator Resurrect(Creature creature)
    {
        creature.SetAlive();
        SetOpacity([creature], 1);
        yield return Act(creature, "e_unit_resurrect");
    }

    /// <summary>Pushes the creature back after a hit.</summary>
    private static IEnumerator MoveOnDamage(Creature enemy)
    {
        var place = enemy.transform.localPosition;
        yield return Slide(enemy, place, place + new Vector3(100, 0, 0), seconds: 0.25f);
    }

    /// <summary>Shows the icon of a positive effect above a creature.</summary>
    private static IEnumerator MakeEffect(QvOpacityController sign, bool wait) => Rise(sign, height: 22, seconds: wait ? 1 : 0);

    /// <summary>Shows the icon of a negative effect after a hit, and fades it out together with the creature.</summary>
    private static IEnumerator MakeSlow(Creature enemy, QvOpacityController sign, bool wait)
    {
        yield return EnemyDamaged(enemy);
        yield return Rise(sign, height: 30, seconds: wait ? 1 : 0, enemy);
    }

    /// <summary>Shows a word above a creature.</summary>
    private static IEnumerator MakeLabelEffect(QvOpacityController eff) => Rise(eff, height: 22, seconds: 0.7f);

    /// <summary>Shows an icon for a moment.</summary>
    private static IEnumerator GornEffect(QvOpacityController gorn) => Rise(gorn, height: 30, seconds: 0);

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
        yield return FadeOut([sign, .. others]);
        Place(sign, place);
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
