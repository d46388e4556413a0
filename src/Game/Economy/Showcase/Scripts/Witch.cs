/*
 * Repeats a scene with two extras: the performer hits and blinds a peasant, whose attack on a
 * horned ally then misses and is answered.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Makes an ally invisible, so that attacks miss.</summary>
    public IEnumerator WitchAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var horned = Extra("Horned");
        var blinded = Sign(enemy, "Offers/BlindedIndicatorOffer");
        var missed = Sign(horned, "Offers/MissIndicatorOffer");
        horned.Look(left: false);
        while (NextPass())
        {
            yield return StepBack(c, new(-170, 0, 0));
            yield return Wait(0.5f);
            // The last pass faded both out, so they are revived and placed anew before the fade
            // in.
            Revive(horned, new(80, 0, 0));
            Revive(enemy, new(165, 0, 0));
            yield return FadeIn(Fade, enemy, horned);
            yield return Wait(0.7f);
            yield return Act(c, "e_unit_special_2", On("act", WitchSpecialLabel(blinded), EnemyDamaged(enemy)));
            yield return Wait(1);
            // No EnemyDamaged hangs on this blow, just the label over the ally.
            yield return Act(enemy, Attack, On("!act", WitchSpecialLabel(missed)));
            yield return Wait(0.5f);
            yield return Act(horned, Attack, On("act", EnemyDamaged(enemy)));
            yield return Wait(0.8f);
            // ShowcaseCheck reports a creature that loses more than 0.25 opacity in a frame, so
            // the extras have to fade.
            yield return FadeOut(Fade, enemy, horned);
            yield return Wait(1);
        }
    }

    private static IEnumerator WitchSpecialLabel(QvOpacityController eff) => Rise(eff, 18, 0.5f);
}
