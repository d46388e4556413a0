/*
 * Lets a peasant in at x 50, close to the outlaw, and shoots him back. The push isn't undone at
 * the end of a pass; the next one brings him in at enemyPos again.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Pushes the enemy back with a shot at close range.</summary>
    public IEnumerator OutlawAnimation(Creature c)
    {
        Vector3 enemyPos = new(50, 0, 0);
        var enemy = Extra("Peasant");
        var dagger = Effect("Offers/OutlawProjectileOffer");
        var slow = Sign(enemy, "Offers/IconOffer", "Offers/ArrowOffer");
        yield return null;
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, enemyPos);
            yield return Act(c, Special, On("act", OutlawShootCoroutine(dagger, c, enemy, slow)));
            yield return Wait(1.5f);
        }
    }

    /// <summary>
    /// Waits for the shot, then starts the slowing and the push together without waiting for them;
    /// the caller's pause of 1.5 seconds leaves them time.
    /// </summary>
    private IEnumerator OutlawShootCoroutine(ShowcaseEffect projectile, Creature c, Creature enemy, QvOpacityController slow)
    {
        yield return Shoot(projectile, c, enemy);
        Begin(MakeSlow(enemy, slow, wait: false), MoveOnDamage(enemy));
    }
}
