/*
 * Creates the enemy, the sabre effect and the weakness sign once, then replays the same attack on
 * them until NextPass returns false.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Its sabre attacks by itself and weakens the enemy's defence.</summary>
    public IEnumerator JinnAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var sabre = Effect("Offers/JinnSabreOffer", enemy);
        var weak = Sign(enemy, "Offers/IconDefenseOffer", "Offers/ArrowOffer");
        yield return Wait(0.5f);
        // Stepping back once is enough, because no step of the loop walks or places c elsewhere.
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("!act", VampCoroutine(sabre), MakeSlow(enemy, weak, wait: false)));
            yield return Wait(2.5f);
        }
    }
}
