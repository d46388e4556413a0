/*
 * Plays the Bison's scene: one enemy enters once, is pushed back in each pass and survives.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Pushes enemies back with its horns.</summary>
    public IEnumerator BisonAnimation(Creature c)
    {
        Vector3 enemyPos = new(50, 0, 0);
        var enemy = Extra("Peasant");
        yield return null;
        yield return StepBack(c, new(-60, 0, 0));
        yield return Enter(enemy, enemyPos);
        while (NextPass())
        {
            yield return Act(c, Special, On("act", MoveOnDamage(enemy), EnemyDamaged(enemy)));
            yield return Wait(1.5f);
            // Walking back to enemyPos undoes the push; without it the enemy would start the next
            // pass out of place.
            yield return Walk(enemy, enemyPos);
        }
    }
}
