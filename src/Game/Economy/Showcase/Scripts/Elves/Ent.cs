/*
 * Plays the Ent's scene: the enemy walks from 150 to -65, strikes, and is then drained and hidden.
 * The Ent steps back once, before the loop, and keeps its place.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Drains the enemy who has hit it.</summary>
    public IEnumerator EntAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var vamp = Effect("Offers/BatVampiricOffer", c);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, -1));
            yield return Walk(enemy, new(-65, 0, -1));
            yield return Act(enemy, Attack, On("act", EnemyDamaged(c)));
            // Not yielded, so the draining effect plays along with the Special action instead of
            // delaying it.
            Begin(VampCoroutine(vamp));
            yield return Act(c, Special);
            yield return EnemyHide(enemy);
            yield return Wait(0.2f);
        }
    }
}
