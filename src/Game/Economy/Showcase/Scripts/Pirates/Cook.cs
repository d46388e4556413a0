/*
 * Runs a loop around one surviving peasant: the cook throws a chicken behind him, trades blows,
 * walks back to eat it and heals. The chicken is a single sprite, shown by ProjectileCookAnimate
 * and hidden by CreatureEatChicken. The peasant isn't killed, so he enters once, before the loop.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Heals himself with a roast chicken after the fight.</summary>
    public IEnumerator CookAnimation(Creature c)
    {
        Vector3 walk = new(-100, 0, -1), chicken = new(-170, 0, -1);
        var enemy = Extra("Peasant");
        var heal = Effect("Offers/BatVampiricOffer", c);
        var projectile = Prop("Offers/CookProjectileSpecial", chicken);
        yield return Wait(0.5f);
        yield return StepBack(c, walk);
        yield return Enter(enemy, new(150, 0, 0));
        while (NextPass())
        {
            c.Look(left: true);
            yield return Act(c, Special, On("act", ProjectileCookAnimate(c, projectile)));
            yield return Wait(0.5f);
            yield return Walk(c, new(80, 0, -1));
            yield return Act(c, Attack, Hold("act", EnemyDamaged(enemy)));
            // Started ahead of the attack and not awaited, so that the dodge overlaps the enemy's
            // swing.
            Begin(CreatureDodge(c));
            yield return Act(enemy, Attack);
            yield return Wait(0.8f);
            yield return Walk(c, chicken, pace: 1.35f);
            yield return CreatureEatChicken(projectile, heal);
            yield return Walk(c, walk);
            yield return Wait(0.5f);
        }
    }

    /// <summary>
    /// Tosses the chicken from the cook's chest to the place where the sprite lies, which is read
    /// before the toss moves it.
    /// </summary>
    private static IEnumerator ProjectileCookAnimate(Creature c, QvSprite proj)
    {
        var ground = proj.transform.localPosition;
        proj.opacity = 1;
        yield return Toss(proj, ChestOf(c), ground, height: 50, seconds: 0.4f);
    }

    /// <summary>
    /// Waits 0.1 seconds, so that the cook ducks just after the attack has begun.
    /// </summary>
    private static IEnumerator CreatureDodge(Creature c)
    {
        yield return Wait(0.1f);
        yield return Act(c, "e_unit_stoop");
    }

    /// <summary>
    /// Hides the chicken before the healing; the next toss sets its opacity back to 1.
    /// </summary>
    private static IEnumerator CreatureEatChicken(QvSprite proj, ShowcaseEffect heal)
    {
        proj.opacity = 0;
        yield return VampCoroutine(heal);
    }
}
