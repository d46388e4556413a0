/*
 * Shows a close fight, then a shot from a distance, with c stepping back in between. Each pass
 * ends with c walking to x = 0, so the next one again begins at close range.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Attacks with its fist at close range and with its cannon from a distance.</summary>
    public IEnumerator AutomatonAnimation(Creature c)
    {
        var enemy = Extra("Peon");
        var projectile = Effect("Offers/AutomatonProjectileOffer");
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return Enter(enemy, new(180, 0, -1));
            yield return Walk(enemy, new(75, 0, -1));
            yield return Act(c, Attack, On("act", EnemyDamaged(enemy)));
            yield return Wait(0.45f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(c)));
            yield return Wait(0.45f);
            // Leaves 255 units between c and the enemy, who stays at x = 75.
            yield return StepBack(c, new(-180, 0, -4));
            yield return Act(c, Special, On("act", ProjectileAutomatonAnimate(c, enemy, projectile)));
            yield return Wait(1.45f);
            yield return Walk(c, new(0, 0, -2));
        }
    }

    /// <summary>
    /// InOrder gets both steps as one sequence, so the enemy dies only after the shot.
    /// </summary>
    private static IEnumerator ProjectileAutomatonAnimate(Creature c, Creature enemy, ShowcaseEffect projectile) =>
        InOrder(Shoot(projectile, c, enemy, speed: 450), MakeDead(enemy));
}
