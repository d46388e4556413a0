/*
 * Surrounds the hydra with six skeletons, lets each side strike in turn, then kills all six in one
 * attack with six markers. An enemy's index ties together his place, his facing and the marker
 * that kills him, so a new order in places affects the rest too. Since all six die, each pass
 * revives them first.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Attacks six enemies with its heads, then regenerates.</summary>
    public IEnumerator HydraAnimation(Creature c)
    {
        Vector3[] places = [new(95, 10, -3), new(75, 45, -1), new(78, -15, -3.1f), new(-85, 10, -1.1f), new(-45, 45, -1), new(-60, -15, -3)];
        var enemies = Array.ConvertAll(places, _ => Extra("Skeleton"));
        var buff = Effect("Offers/BatVampiricOffer", c);
        Place(c, new(0, 10, -2));
        yield return Wait(1);
        while (NextPass())
        {
            for (var i = 0; i < enemies.Length; i++)
            {
                Revive(enemies[i], places[i]);
                // Indices 0 to 2 stand at positive x and look left, 3 to 5 at negative x and look
                // right, so all face the hydra at x 0.
                enemies[i].Look(left: i < 3);
            }
            yield return FadeIn(enemies);
            // Two attackers run unawaited beside the third, who alone carries the hit, so the
            // hydra is hurt once per side.
            Begin(Act(enemies[1], Attack), Act(enemies[2], Attack));
            yield return Act(enemies[0], Attack, On("!act", EnemyDamaged(c)));
            yield return Wait(0.25f);
            Begin(Act(enemies[4], Attack), Act(enemies[5], Attack));
            yield return Act(enemies[3], Attack, On("!act", EnemyDamaged(c)));
            yield return Wait(0.45f);
            yield return Act(c, Attack,
                On("act1", MakeDead(enemies[3])), On("act2", MakeDead(enemies[1])), On("act3", MakeDead(enemies[2])),
                On("act4", MakeDead(enemies[0])), On("act5", MakeDead(enemies[4])), On("act6", MakeDead(enemies[5])));
            yield return Wait(0.85f);
            yield return Act(c, Special, On("act", VampCoroutine(buff)));
            yield return Wait(1);
        }
    }
}
