/*
 * Plays the Forest Guard's scene with two separate targets. Each has a sign and a hit effect of
 * his own, bound to him at creation, while the single arrow effect is used for both shots. Both
 * enemies leave together at the end of the pass.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Shoots two arrows: one weakens the enemy's attack, the other slows him.</summary>
    public IEnumerator ForestGuardAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var other = Extra("Peasant");
        var arrow = Effect("Offers/ForestGuardProjectileOfferPopup");
        var weak = Sign(enemy, "Offers/IconDamage", "Offers/ArrowOffer");
        var slow = Sign(other, "Offers/IconOffer", "Offers/ArrowOffer");
        var aim = Effect("Offers/eff_archermagic_slow_offer", enemy);
        var ice = Effect("Offers/eff_archerice_ice_slow_offer", other);
        yield return Wait(0.5f);
        while (NextPass())
        {
            yield return StepBack(c, new(-170, 0, 0), pace: 1.23f);
            yield return Wait(0.8f);
            yield return Enter((enemy, new(110, 40, 0)), (other, new(180, -12, -1)));
            yield return Wait(0.8f);
            // The arrow, hit effect and sign travel as a set: aim and weak belong to enemy, ice
            // and slow to other. Mixing them would show the result on the wrong target.
            yield return Act(c, "e_unit_special2", On("act", ProjectileAnimate(c, enemy, arrow, aim, weak)));
            // Brings the second enemy from 180 to 30, past the first one at 110, before he is
            // shot.
            yield return Walk(other, new(30, -12, -1));
            yield return Wait(0.3f);
            yield return Act(c, "e_unit_special1", On("act", ProjectileAnimate(c, other, arrow, ice, slow)));
            yield return Wait(1.2f);
            yield return FadeOut(enemy, other);
            yield return Wait(0.8f);
        }
    }
}
