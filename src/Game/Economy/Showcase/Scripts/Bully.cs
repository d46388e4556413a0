/*
 * Sets up an enemy and the stars above him once, then in each pass walks c up to him and leaves
 * the blows to StunAndKill.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Stuns an enemy with a headbutt.</summary>
    public IEnumerator BullyAnimation(Creature c)
    {
        var enemy = Extra("Bandit");
        var stunStars = EffectAbove("Offers/StunStarOffer", enemy);
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(40, 0, 0));
            yield return Wait(0.3f);
            // Stops 80 units short of the enemy, who stands at x = 40.
            yield return Walk(c, new(-40, 0, 0));
            yield return StunAndKill(c, enemy, stunStars, Special, "act");
            yield return Wait(0.8f);
        }
    }
}
