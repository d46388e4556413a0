/*
 * Plays the Yeti's scene: one throw, two snowballs falling on two enemies. Each enemy has his own
 * ball and snow effect because the two falls overlap.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Throws two snowballs high into the air, which fall on two enemies.</summary>
    public IEnumerator YetiAnimation(Creature c)
    {
        var near = Extra("Peasant");
        var far = Extra("Peasant");
        var nearBall = Effect("Offers/YetiProjectileOfferPopup");
        var farBall = Effect("Offers/YetiProjectileOfferPopup");
        var nearSnow = Effect("Offers/SnowballOffer", near);
        var farSnow = Effect("Offers/SnowballOffer", far);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter((near, new(100, 0, 0)), (far, new(190, 0, 0)));
            yield return Act(c, "e_unit_attack_2");
            // Started without waiting. The far ball follows 0.4 s later, 0.05 s before the near
            // one ends its 0.45 s fall.
            Begin(SnowballAnimate(near, nearSnow, nearBall));
            yield return Wait(0.4f);
            yield return SnowballAnimate(far, farSnow, farBall);
            yield return Wait(0.5f);
        }
    }

    /// <summary>
    /// Drops the ball straight down from 190 above the chest, then shows the snow and the death.
    /// </summary>
    private static IEnumerator SnowballAnimate(Creature c, ShowcaseEffect snowball, ShowcaseEffect projectile)
    {
        yield return Fly(projectile, ChestOf(c) + new Vector3(0, 190, 0), ChestOf(c), seconds: 0.45f);
        snowball.Play();
        yield return MakeDead(c);
    }
}
