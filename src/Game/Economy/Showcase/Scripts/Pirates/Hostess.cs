/*
 * Repeats two actions against a mercenary who enters anew in each pass. The charm comes first and
 * starts its sign and the silence effect on one marker. The card follows 1.5 seconds after that
 * action returns, and its flight is left to ProjectileAutomatonAnimate.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Charms an enemy, who loses his abilities, then throws a card.</summary>
    public IEnumerator HostessAnimation(Creature c)
    {
        var enemy = Extra("Mercenary");
        var eff = Sign(enemy, "Offers/CharmIndicatorOffer");
        var silence = Effect("Offers/eff_seadevil_silence_offer", enemy);
        var projectile = Effect("Offers/HostessProjectileOffer");
        yield return Wait(0.5f);
        yield return StepBack(c);
        while (NextPass())
        {
            yield return Enter(enemy, new(150, 0, 0));
            yield return Act(c, Special, On("act", MakeLabelEffect(eff), VampCoroutine(silence)));
            yield return Wait(1.5f);
            yield return Act(c, Attack, On("act", ProjectileAutomatonAnimate(c, enemy, projectile)));
            yield return Wait(2);
        }
    }
}
