/*
 * Hits the enemy with one shot, then shows the slowing by an effect, a sign and a walk at a pace
 * of 0.6. He survives, so he is faded out at the end of the pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Slows an enemy with a shot in the leg.</summary>
    public IEnumerator SniperAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var projectile = Effect("Offers/SniperProjectileOfferPopup");
        var effectParticle = Effect("Offers/eff_elixir_speed_offer", enemy);
        var speedBuff = Sign(enemy, "Offers/IconOffer", "Offers/ArrowOffer");
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("act", ProjectileSniperAnimate(c, enemy, projectile)));
            // Begun without waiting, so the sign and the particles play together.
            Begin(MakeEffect(speedBuff, wait: true));
            yield return VampCoroutine(effectParticle);
            yield return Wait(0.5f);
            yield return Walk(enemy, Vector3.Zero, pace: 0.6f);
            yield return Wait(0.8f);
            yield return FadeOut(enemy);
            yield return Wait(0.8f);
        }
    }
}
