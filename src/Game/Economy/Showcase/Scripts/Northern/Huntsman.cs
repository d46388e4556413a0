/*
 * Plays the Huntsman's scene in two shots: a net that holds the wolf, then an arrow that kills it.
 * The net effect links the two, started by the first shot and stopped by the second.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Catches a wolf with a net, then shoots.</summary>
    public IEnumerator HuntsmanAnimation(Creature c)
    {
        var enemy = Extra("WulfDire");
        var aim = Effect("Offers/HuntsmanNetOffer", enemy);
        var projectile = Effect("Offers/ForestGuardProjectileOfferPopup");
        var projectile2 = Effect("Offers/HuntsmanNetProjectileOffer");
        yield return Wait(1.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("act", HuntsmanNetCoroutine(c, enemy, projectile2, aim)));
            yield return Wait(1.5f);
            yield return Act(c, Attack, On("act", HuntsmanShootCoroutine(c, enemy, projectile, aim)));
            yield return Wait(1.5f);
        }
    }

    /// <summary>
    /// The net appears on the wolf when the thrown one has arrived, and it keeps playing after this
    /// coroutine ends.
    /// </summary>
    private static IEnumerator HuntsmanNetCoroutine(Creature c, Creature enemy, ShowcaseEffect projectile, ShowcaseEffect aim)
    {
        yield return Shoot(projectile, c, enemy, speed: 400);
        aim.Play();
    }

    private static IEnumerator HuntsmanShootCoroutine(Creature c, Creature enemy, ShowcaseEffect projectile, ShowcaseEffect aim) =>
        InOrder(Shoot(projectile, c, enemy, speed: 600), HuntsmanMakeDead(enemy, aim));

    /// <summary>
    /// Order matters: the wolf falls in the net, the net goes, and then the body fades.
    /// MakeDeadVisible is therefore paired with a separate FadeOut.
    /// </summary>
    private static IEnumerator HuntsmanMakeDead(Creature enemy, ShowcaseEffect aim)
    {
        yield return MakeDeadVisible(enemy);
        aim.Stop();
        yield return FadeOut(enemy);
    }
}
