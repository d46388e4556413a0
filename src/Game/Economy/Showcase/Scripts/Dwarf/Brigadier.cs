/*
 * Gives the ally the effect and the sign on c's special, then sends him at the enemy with a pace
 * of 1.6. After the first StepBack, c itself keeps its place.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Increases the speed of allies with a speech.</summary>
    public IEnumerator BrigadierAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var digger = Ally("Digger");
        var speedBuff = Sign(digger, "Offers/IconOffer", "Offers/ArrowUp");
        var effectParticle = Effect("Offers/eff_wizardspell_naturedispell_offer", digger);
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter((enemy, new(150, 0, 0)), (digger, Vector3.Zero));
            yield return Act(c, Special, On("act", MakeEffect(speedBuff, wait: true), VampCoroutine(effectParticle)));
            yield return Wait(0.5f);
            yield return Walk(digger, new(80, 0, 0), pace: 1.6f);
            yield return Act(digger, Attack, On("act", MakeDead(enemy)));
            yield return Wait(0.8f);
            // The ally is taken off here, because he enters again at x = 0 in the next pass.
            yield return FadeOut(digger);
            yield return Wait(0.8f);
        }
    }
}
