/*
 * Throws a spear, then lets the wounded peasant walk to x 0 and suffer from the bleeding. The
 * particles play twice in a pass: at the hit, through ProjectileSpearmanAnimate, and after the
 * walk. He is faded out instead of killed, and enters again in the next pass.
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
        yield return StepBack(c, new(-150, 0, -1));
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("act", ProjectileSpearmanAnimate(c, enemy, projectile, poisonParticle, poison)));
            yield return Wait(0.5f);
            yield return Walk(enemy, Vector3.Zero);
            yield return Wait(0.2f);
            // Only sets the action and goes on, so that he flinches while the particles play.
            enemy.SetAction(Damage);
            yield return VampCoroutine(poisonParticle);
            yield return Wait(0.8f);
            yield return FadeOut(Fade, enemy);
            yield return Wait(0.8f);
        }
    }

    /// <summary>
    /// Holds the hit back until the shot is over. The damage and the sign then run beside the
    /// particles, and only the particles are awaited.
    /// </summary>
    private IEnumerator ProjectileSpearmanAnimate(
        Creature c, Creature enemy, ShowcaseEffect projectile, ShowcaseEffect aim_effect, QvOpacityController effect_1)
    {
        yield return Shoot(projectile, c, enemy);
        Begin(EnemyDamaged(enemy), GornEffect(effect_1));
        yield return VampCoroutine(aim_effect);
    }
}
