/*
 * Uses two instances of one effect: the first plays on the thief during his special action, the
 * second on the nearer peasant once that action is over. Betray then makes the blinded peasant
 * kill his neighbour and fade out, so both enter again in the next pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Blinds an enemy with a flash, so that it attacks the wrong target.</summary>
    public IEnumerator ThiefKingAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var neighbour = Extra("Peasant");
        var splash = Effect("Offers/ThiefKingAnimOffer", enemy);
        var flash = Effect("Offers/ThiefKingAnimOffer", c);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Enter(enemy, new(110, 0, 0));
            yield return Enter(neighbour, new(180, 0, 0));
            yield return Act(c, Special, On("!flash", VampCoroutine(flash)));
            yield return VampCoroutine(splash);
            yield return Wait(0.2f);
            yield return Betray(enemy, neighbour);
        }
    }
}
