/*
 * Makes one enemy hit another while both stay where they entered, at x = 50 and 150. The control
 * is shown by the effect on the first enemy and by turning him round for his blow.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Turns an enemy against his own ally.</summary>
    public IEnumerator DemonessAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var enemyArcher = Extra("Archer");
        var buff = Effect("Offers/eff_demoness_control_offer", enemy);
        while (NextPass())
        {
            yield return StepBack(c, pace: 1.23f);
            yield return Wait(0.6f);
            yield return Enter((enemy, new(50, 0, 0)), (enemyArcher, new(150, 0, 0)));
            yield return Wait(0.3f);
            yield return Act(c, Special, On("act", VampCoroutine(buff)));
            // Faces the archer, who stands 100 units further right.
            enemy.Look(left: false);
            yield return Wait(0.3f);
            yield return Act(enemy, Attack, On("!act", EnemyDamaged(enemyArcher)));
            yield return Wait(0.5f);
            // Turned back here because the same Creature plays the next pass.
            enemy.Look(left: true);
            yield return Wait(0.3f);
            yield return FadeOut(enemy, enemyArcher);
            yield return Wait(1);
        }
    }
}
