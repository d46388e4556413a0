/*
 * Shoots a ball that leaves the picture upwards and comes down on a peasant, who is then stunned.
 * CannoneerStunnedShot only moves the ball. The main routine starts the blast and the hit itself,
 * 0.4 seconds after the attack returns, so a change to the flight times must be checked against
 * that delay.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Fires a ball high into the air, which stuns its target.</summary>
    public IEnumerator CannoneerAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var ball = Effect("Offers/CannoneerBulletProjectileOffer");
        var blast = Effect("Offers/eff_cannoneer_ball_land_offer", enemy);
        var stars = EffectAbove("Offers/StunStarOffer", enemy);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, "e_unit_attack_3", On("act", CannoneerStunnedShot(ball, c, enemy)));
            yield return Wait(0.4f);
            Begin(VampCoroutine(blast), EnemyDamaged(enemy));
            stars.Play();
            yield return Wait(2);
            yield return FadeOut(enemy, stars);
            // Stopped after the fade, so that the stars vanish together with the peasant.
            stars.Stop();
            yield return Wait(0.5f);
        }
    }

    /// <summary>Moves the ball up out of sight, and down on the target.</summary>
    private static IEnumerator CannoneerStunnedShot(ShowcaseEffect projectile, Creature owner, Creature target)
    {
        var high = new Vector3(0, 185, 0);
        yield return Fly(projectile, ChestOf(owner) + new Vector3(40, 10, 0), ChestOf(owner) + new Vector3(60, 0, 0) + high, seconds: 0.2f);
        yield return Wait(0.5f);
        // Both ends are taken from the target, so the ball drops straight down, whatever the
        // owner's position.
        yield return Fly(projectile, ChestOf(target) + high, ChestOf(target), seconds: 0.2f);
    }
}
