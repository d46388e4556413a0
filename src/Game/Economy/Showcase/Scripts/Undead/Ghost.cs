/*
 * Starts the touch effect and the slowing on one marker, both made for the peasant. Neither of the
 * two is killed or walked about, so a pass needs only his entrance, the action and a pause of 2.5
 * seconds.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Slows an enemy with its touch.</summary>
    public IEnumerator GhostAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var slow = Sign(enemy, "Offers/IconOffer", "Offers/ArrowOffer");
        var eff = Effect("Offers/GhostOfferEffect", enemy);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", VampCoroutine(eff), MakeSlow(enemy, slow, wait: true)));
            yield return Wait(2.5f);
        }
    }
}
