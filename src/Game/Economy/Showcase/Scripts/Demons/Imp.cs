/*
 * Runs a meteor scene against three enemies. ImpAnimation creates the figures and effects once,
 * and passes them at the "act" moment to ImpProjectileAnimate, which flies the projectile, starts
 * the deaths and plays the landing effect.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Drops a meteor on a group of enemies.</summary>
    public IEnumerator ImpAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var enemyArcher = Extra("Archer");
        var enemyArcher_1 = Extra("Archer");
        var projectile = Effect("Offers/ImpProjectileOfferPopup");
        var aim = Effect("Offers/eff_imp_meteor_land_offer", enemy, -30, BattleArt.Chest);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c, pace: 1.23f);
            yield return Wait(0.8f);
            yield return Enter((enemy, new(30, 0, -1)), (enemyArcher, new(95, 40, 0)), (enemyArcher_1, new(140, -8, -1)));
            yield return Wait(0.8f);
            yield return Act(c, Special, On("act", ImpProjectileAnimate(c, [enemy, enemyArcher, enemyArcher_1], projectile, aim)));
            yield return Wait(0.8f);
            yield return FadeOut(enemy, enemyArcher, enemyArcher_1);
            yield return Wait(1.5f);
        }
    }

    private IEnumerator ImpProjectileAnimate(
        Creature c, Creature[] victims, ShowcaseEffect projectile, ShowcaseEffect aim_effect)
    {
        // The array must not be empty, and its first element should be the enemy that the landing
        // effect was created for.
        yield return Shoot(projectile, c, victims[0], speed: 750);
        // The deaths are begun without waiting, so all of them overlap with the landing effect.
        foreach (var victim in victims)
            Begin(MakeDeadVisible(victim));
        yield return VampCoroutine(aim_effect);
    }
}
