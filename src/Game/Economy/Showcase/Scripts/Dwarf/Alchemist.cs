/*
 * Repeats a scene that nobody leaves: the enemy and the ally enter once before the loop, and each
 * pass brings the enemy back to enemyPos, ready to walk in again. At the "act" moment
 * ProjectileAlchemistAnimate takes over the flask, the effect and the sign.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Throws a flask that strengthens an ally, with side effects.</summary>
    public IEnumerator AlchemistAnimation(Creature c)
    {
        Vector3 enemyPos = new(180, 0, -1);
        var enemy = Extra("Peasant");
        var digger = Ally("Digger");
        var projectile = Effect("Offers/AlchemistProjectileOfferPopup");
        var effectParticle = Effect("Offers/eff_heal_alchemist_target_offer", digger);
        var damageBuff = Sign(digger, "Offers/IconDamage", "Offers/ArrowUp");
        yield return Wait(0.5f);
        yield return StepBack(c, new(-180, 0, -1));
        yield return Enter((enemy, enemyPos), (digger, Vector3.Zero));
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return Walk(enemy, new(85, 0, 0));
            yield return Wait(0.3f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(digger)));
            yield return Wait(0.45f);
            yield return StepBack(enemy, enemyPos);
            yield return Wait(0.45f);
            yield return Act(c, Special, On("act", ProjectileAlchemistAnimate(c, digger, projectile, effectParticle, damageBuff)));
            yield return Wait(1.5f);
        }
    }

    private IEnumerator ProjectileAlchemistAnimate(
        Creature c, Creature ally, ShowcaseEffect projectile, ShowcaseEffect aim_effect, QvOpacityController effect_1)
    {
        // The flask goes from chest to chest, and the method waits for it to land, so the effects
        // cannot start early.
        yield return Toss(projectile, ChestOf(c), ChestOf(ally), height: 40, seconds: 0.4f);
        projectile.Stop();
        // Begun, not yielded, so the sign plays alongside the effect on the ally.
        Begin(MakeEffect(effect_1, wait: false));
        yield return VampCoroutine(aim_effect);
    }
}
