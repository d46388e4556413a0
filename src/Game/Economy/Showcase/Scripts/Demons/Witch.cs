/*
 * Shows a blinded enemy missing his target, and the ally hitting back. The signs are made for
 * different figures: "blinded" for the enemy and "missed" for the ally he fails to hit.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Blinds an enemy, who then misses her ally.</summary>
    public IEnumerator WitchAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var horned = Ally("Horned");
        var blinded = Sign(enemy, "Offers/BlindedIndicatorOffer");
        var missed = Sign(horned, "Offers/MissIndicatorOffer");
        while (NextPass())
        {
            yield return StepBack(c, new(-170, 0, 0));
            yield return Wait(0.5f);
            yield return Enter((horned, new(80, 0, 0)), (enemy, new(165, 0, 0)));
            yield return Wait(0.7f);
            yield return Act(c, "e_unit_special_2", On("act", MakeLabelEffect(blinded), EnemyDamaged(enemy)));
            yield return Wait(1);
            // This moment carries only the label, with no EnemyDamaged for the ally; that is what
            // makes the blow a miss.
            yield return Act(enemy, Attack, On("!act", MakeLabelEffect(missed)));
            yield return Wait(0.5f);
            yield return Act(horned, Attack, On("act", EnemyDamaged(enemy)));
            yield return Wait(0.8f);
            yield return FadeOut(enemy, horned);
            yield return Wait(1);
        }
    }
}
