/*
 * Casts the same silence again and again on one peasant. He is neither moved nor killed, so he
 * enters once, before the loop, and each pass only replays the sign and the effect made for him.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Silences an enemy, so that he can't cast spells.</summary>
    public IEnumerator SeaDevilAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var eff = Sign(enemy, "Offers/SilenceIndicatorOffer");
        var silence = Effect("Offers/eff_seadevil_silence_offer", enemy);
        yield return Wait(0.5f);
        yield return StepBack(c);
        yield return Enter(enemy, new(150, 0, 0));
        while (NextPass())
        {
            yield return Act(c, Special, On("act", MakeLabelEffect(eff), VampCoroutine(silence)));
            yield return Wait(1.5f);
        }
    }
}
