/*
 * Kills a peasant from a distance: his death and the draining effect, which is bound to the
 * wanderer, start on the same marker. Only the peasant has to enter again in each pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Drains the enemy's hit points.</summary>
    public IEnumerator WandererAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var vamp = Effect("Offers/BatVampiricOffer", c);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", MakeDead(enemy), VampCoroutine(vamp)));
            yield return Wait(1.5f);
        }
    }
}
