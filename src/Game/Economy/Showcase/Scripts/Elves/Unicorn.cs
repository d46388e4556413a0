/*
 * Plays the Unicorn's scene: it steps back, closes to 10 with the enemy at 100, and kicks.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Weakens the enemy's defence with a kick.</summary>
    public IEnumerator UnicornAnimation(Creature c)
    {
        var enemy = Extra("Peasant");
        var defenseBuff = Sign(enemy, "Offers/IconDefenseOffer", "Offers/ArrowOffer");
        while (NextPass())
        {
            yield return StepBack(c);
            yield return Wait(0.8f);
            yield return Enter(enemy, new(100, 0, 0));
            yield return Wait(0.7f);
            yield return Walk(c, new(10, 0, 0));
            yield return Wait(0.7f);
            // Damage and the lowered-defence sign share one cue, so they start with the blow. The
            // enemy survives it, which is why he leaves by FadeOut and not by a death.
            yield return Act(c, Special, On("act", EnemyDamaged(enemy), MakeEffect(defenseBuff, wait: true)));
            yield return Wait(1);
            yield return FadeOut(enemy);
            yield return Wait(1);
        }
    }
}
