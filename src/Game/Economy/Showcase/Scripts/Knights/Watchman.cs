/*
 * Plays the Watchman's scene: his wolf falls, is resurrected and takes revenge. The wolf enters
 * once, before the loop, so Resurrect must restore it in each pass for the next attack to have a
 * target.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Resurrects his wolf.</summary>
    public IEnumerator WatchmanAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var wulf = Ally("WulfDire");
        var eff = Effect("Offers/resurrect_eff_offer", wulf);
        yield return Wait(0.5f);
        yield return StepBack(c);
        yield return Enter(wulf, Vector3.Zero);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            // The time is taken from the Watchman, not from the enemy who walks the 55 units.
            yield return Stroll(enemy, new(95, 0, 1), StepBackSeconds(c));
            yield return Act(enemy, Attack, On("!act", MakeDeadVisible(wulf)));
            yield return Wait(0.5f);
            yield return Act(c, Special, On("act", VampCoroutine(eff), Resurrect(wulf)));
            yield return Wait(1);
            yield return Act(wulf, Attack, On("!act", MakeDead(enemy)));
            yield return Wait(1.5f);
        }
    }
}
