/*
 * Shoots a dart at a peasant, who still walks up to x 0 and dies there of the poison.
 * ProjectileAnimate is handed the particles and the sign for the hit, and the same particles
 * accompany his death.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Shoots a poisoned dart, which keeps dealing damage.</summary>
    public IEnumerator AssassinAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var projectile = Effect("Offers/SkeletonProjectileOfferPopup");
        var poisonParticle = Effect("Offers/eff_skeletonarcher_poison_offer", enemy);
        var poison = Sign(enemy, "Offers/PoisonEffect");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, "e_unit_attack_range", On("act", ProjectileAnimate(c, enemy, projectile, poisonParticle, poison)));
            yield return Wait(1);
            yield return Walk(enemy, Vector3.Zero);
            yield return Wait(0.2f);
            // The death runs beside the particles, and the pass waits only for the particles.
            Begin(MakeDead(enemy));
            yield return VampCoroutine(poisonParticle);
            yield return Wait(0.8f);
        }
    }
}
