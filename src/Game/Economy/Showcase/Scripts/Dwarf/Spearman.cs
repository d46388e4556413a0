/*
 * Throws a spear and shows the harm lasting: the enemy walks on, then flinches with no new hit
 * from c. ProjectileAnimate receives the particles and the sign along with the spear.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Throws a spear that causes bleeding.</summary>
    public IEnumerator SpearmanAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var projectile = Effect("Offers/SpearmanProjectileOfferPopup");
        var poison = Sign(enemy, "Offers/BloodyEffect");
        var poisonParticle = Effect("Offers/eff_spearman_poison_target_offer", enemy);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("act", ProjectileAnimate(c, enemy, projectile, poisonParticle, poison)));
            yield return Wait(0.5f);
            yield return Walk(enemy, Vector3.Zero);
            yield return Wait(0.2f);
            enemy.SetAction(Damage);
            // The effect that was passed to ProjectileAnimate is used again here, once the enemy
            // has arrived at x = 0.
            yield return VampCoroutine(poisonParticle);
            yield return Wait(0.8f);
            yield return FadeOut(enemy);
            yield return Wait(0.8f);
        }
    }
}
